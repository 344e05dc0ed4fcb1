import { gatewayPatience } from '#portal/features/payments/paymentRecords';
import { startPortal } from '#portal/server';
import { isBuilt, webBuild } from './webBuild';

async function start() {
  const port = Number(process.env.PORT || 8090);
  if (!isBuilt()) console.log('Building the application, which takes a minute ...');
  const staticFolder = await webBuild();
  const { address, portal } = await startPortal({ port, host: process.env.HOST, staticFolder });
  // Whoever tries a payment out needn't wait for a slow bank.
  gatewayPatience(portal.world).enquiries = 0;
  console.log(`The application runs at ${address}`);
  console.log('Sign in as learner, faculty or parent; the password is demo.');
}

start().catch((error) => {
  const busy = error.code === 'EADDRINUSE';
  console.error(busy ? `Port ${error.port} is in use. Choose another one: PORT=9000 npm start` : error.stack);
  process.exitCode = 1;
});
