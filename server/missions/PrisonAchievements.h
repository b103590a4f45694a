#pragma once

class Call;

// How the prison tells its achievements what the server has seen in a run.
namespace prisonAchievement {

// The player who asks has come this far in a Kind. Only his highest count is kept.
void reach(Call& call, int kind, int count);

}  // namespace prisonAchievement
