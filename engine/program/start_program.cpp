/*
 * Spawns a program and leaves a detached thread to wait for its end, which passes a failure on to
 * the main thread.
 */
#include "engine/program/start_program.h"

#include <spawn.h>
#include <sys/wait.h>

#include <thread>

#include "engine/program/main_thread.h"

namespace engine {

bool StartProgram(std::vector<std::string> words, std::function<void()> failed) {
    std::vector<char*> arguments;
    // The pointers lead into `words`, which must stay unchanged until the spawn call returns.
    for (std::string& word : words) {
        arguments.push_back(word.data());
    }
    arguments.push_back(nullptr);
    pid_t child = 0;
    if (::posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0) {
        return false;
    }
    std::thread([child, failed = std::move(failed)] {
        int status = 0;
        ::waitpid(child, &status, 0);
        if (failed && WIFEXITED(status) && WEXITSTATUS(status) != 0) {
            MainThread::Answer(failed);
        }
    }).detach();
    return true;
}

}  // namespace engine
