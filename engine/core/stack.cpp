#include "engine/core/stack.h"

#include <backtrace.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <array>
#include <cstring>
#include <exception>
#include <mutex>

#include "engine/core/describe.h"

namespace engine {

namespace {

struct Throw {
    void* exception = nullptr;
    int depth = 0;
    std::array<void*, 48> calls{};
};

/// The stacks of the latest throws on all threads; an exception may be handled on another thread than its own.
struct Throws {
    std::mutex mutex;
    std::array<Throw, 16> latest;
    size_t next = 0;
};
Throws s_throws;

[[gnu::noinline]] void Remember(void* exception) {
    Throw seen{.exception = exception};
    seen.depth = backtrace(seen.calls.data(), static_cast<int>(seen.calls.size()));
    std::lock_guard lock(s_throws.mutex);
    s_throws.latest[s_throws.next++ % s_throws.latest.size()] = seen;
}

}  // namespace
}  // namespace engine

/// Replaces the runtime's own function, so that every throw in the program passes here. Nothing above this function may
/// throw.
extern "C" [[noreturn]] void __cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    using Original = void (*)(void*, std::type_info*, void (*)(void*));
    static const auto s_original = reinterpret_cast<Original>(dlsym(RTLD_NEXT, "__cxa_throw"));
    engine::Remember(exception);
    s_original(exception, type, destroy);
    __builtin_unreachable();
}

namespace engine {

namespace {

/// How paths of the project's own files begin in the debug information; libraries have full paths.
constexpr std::string_view kProject = "./";

/// Called for each function that was inlined at a call, the innermost first, and then for the function that holds them.
/// Functions of libraries are left out.
int AddLine(void* lines, uintptr_t, const char* file, int line, const char* function) {
    if (file && std::string_view(file).starts_with(kProject)) {
        static_cast<std::vector<StackLine>*>(lines)->push_back(
            {function ? function : "", fmt::format("{}:{}", file + kProject.size(), line)});
    }
    return 0;
}

void TakeName(void* name, uintptr_t, const char* symbol, uintptr_t, uintptr_t) {
    *static_cast<std::string*>(name) = symbol ? WithoutParameters(ReadableName(symbol)) : "";
}

void IgnoreError(void*, const char*, int) {}

bool s_leavesUnnamed = false;

/// "addr2line -Cfipe /games/gridlane-server 0x1a2b 0x3c4d". Calls of libraries are left out.
std::string CommandThatNames(std::span<void* const> calls) {
    auto startOfProgram = [](const void* address) {
        Dl_info found{};
        dladdr(address, &found);
        return static_cast<const char*>(found.dli_fbase);
    };
    const char* own = startOfProgram(&s_throws);
    std::string command = "  addr2line -Cfipe " + std::filesystem::read_symlink("/proc/self/exe").string();
    for (const void* returnAddress : calls) {
        if (startOfProgram(returnAddress) == own) {
            command += fmt::format(" {:#x}", static_cast<const char*>(returnAddress) - 1 - own);
        }
    }
    return command + "\n";
}

std::vector<StackLine> Lines(std::span<void* const> calls) {
    static backtrace_state* const s_symbols = backtrace_create_state(nullptr, 1, &IgnoreError, nullptr);
    std::vector<StackLine> all;
    for (void* returnAddress : calls) {
        uintptr_t call = reinterpret_cast<uintptr_t>(returnAddress) - 1;
        std::vector<StackLine> lines;
        std::string holder;
        backtrace_pcinfo(s_symbols, call, &AddLine, &IgnoreError, &lines);
        backtrace_syminfo(s_symbols, call, &TakeName, &IgnoreError, &holder);
        if (!lines.empty()) {
            lines.back().function = holder;
        }
        std::ranges::move(lines, std::back_inserter(all));
    }
    return all;
}

}  // namespace

std::string StackOfCurrentException() {
    std::exception_ptr current = std::current_exception();
    void* exception = nullptr;
    std::memcpy(&exception, &current, sizeof exception);  // an exception_ptr is just its address
    Throw found;
    {
        std::lock_guard lock(s_throws.mutex);
        for (size_t i = 1; i <= s_throws.latest.size() && !found.exception; ++i) {
            const Throw& seen = s_throws.latest[(s_throws.next - i) % s_throws.latest.size()];
            if (seen.exception == exception) {
                found = seen;
            }
        }
    }
    constexpr size_t kOwnCalls = 2;  // Remember and __cxa_throw
    auto depth = std::max(static_cast<size_t>(found.depth), kOwnCalls);
    auto calls = std::span(found.calls).subspan(kOwnCalls, depth - kOwnCalls);
    if (s_leavesUnnamed) {
        return CommandThatNames(calls);
    }
    std::string text;
    for (const StackLine& line : Lines(calls)) {
        text += fmt::format("  {} ({})\n", line.function, line.place);
    }
    return text;
}

void LeaveStacksUnnamed() {
    s_leavesUnnamed = true;
}

std::vector<StackLine> CurrentStack() {
    std::array<void*, 48> calls{};
    int depth = backtrace(calls.data(), static_cast<int>(calls.size()));
    return Lines(std::span(calls).subspan(1, static_cast<size_t>(depth) - 1));
}

}  // namespace engine
