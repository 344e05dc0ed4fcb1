import { acceptStatus, ask, Problem } from '@/api';
import { confirm, textIn } from '@/basics';
import type { Account, Id } from '@/storage';
import type { Colleague } from '../records';
import { askColleague } from './requests';

/**
 * Asks colleagues to stand in during a leave that stands already. Who couldn't be asked is named, with what the portal
 * says about it; those whom it only didn't hear of can be asked again.
 */
export async function askColleagues(
  account: Account,
  leaveId: Id,
  colleagues: readonly Colleague[],
): Promise<void> {
  const problems = await Promise.all(
    colleagues.map((colleague) =>
      ask(() => askColleague(account, leaveId, colleague.id), { accept: acceptStatus, mayRepeat: true }).then(
        () => undefined,
        (error) => ({ colleague, problem: error instanceof Problem ? error : new Problem('unanswered') }),
      ),
    ),
  );
  const missed = problems
    .filter((one) => one !== undefined)
    .filter(
      // Each change of a leave asks again; the portal may not want to hear of somebody twice.
      ({ colleague, problem }) => problem.kind !== 'refused' || !colleague.status,
    );
  if (missed.length === 0 || missed.some(({ problem }) => problem.kind === 'ended')) return;
  const unheard = missed
    .filter(({ problem }) => problem.kind !== 'refused')
    .map(({ colleague }) => colleague);
  const names = missed.map(({ colleague }) => colleague.name).join(' and ');
  const reasons = missed.flatMap(({ colleague, problem }) => {
    const said = textIn(problem.reply.message);
    return problem.kind === 'refused' && said ? [`${colleague.name}: ${said}`] : [];
  });
  const again = await confirm({
    title: 'Not everybody could be asked',
    message: [`Your leave is saved, but ${names} couldn't be asked to stand in for you.`, ...reasons].join(
      '\n',
    ),
    ...(unheard.length > 0 ? { yes: 'Ask again', no: 'Later' } : { yes: 'OK', no: '' }),
  });
  if (again && unheard.length > 0) await askColleagues(account, leaveId, unheard);
}
