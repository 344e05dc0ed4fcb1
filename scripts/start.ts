import { startPortal } from '#portal/server';
import { webBuild } from './webBuild';

async function start() {
  const port = Number(process.env.PORT || 8090);
  const { address } = await startPortal({ port, staticFolder: await webBuild() });
  console.log(`The application runs at ${address}`);
  console.log('Sign in as learner, faculty or parent; the password is demo.');
}

start().catch((error) => {
  const busy = error.code === 'EADDRINUSE';
  console.error(busy ? `Port ${error.port} is in use. Choose another one: PORT=8091 npm start` : error.stack);
  process.exitCode = 1;
});
