export { rankOf } from './ranking/rankers';
