/*
 * Starts the program through setsid, whose fork lets the direct child end at once, so that waiting
 * for it is short and leaves no zombie.
 */
#include "engine/device/Launch.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

void launch(std::vector<std::string> words) {
  // It outlives the game, and the system collects it when it ends.
  words.insert(words.begin(), {"setsid", "--fork"});
  std::vector<char*> arguments;
  // These pointers lead into `words`, which must stay unchanged until the spawn.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);

  posix_spawn_file_actions_t silence;
  posix_spawn_file_actions_init(&silence);
  for (const int output : {STDOUT_FILENO, STDERR_FILENO})
    posix_spawn_file_actions_addopen(&silence, output, "/dev/null", O_WRONLY, 0);
  pid_t process = 0;
  if (posix_spawnp(&process, arguments[0], &silence, nullptr, arguments.data(), environ) == 0)
    waitpid(process, nullptr, 0);
  posix_spawn_file_actions_destroy(&silence);
}
