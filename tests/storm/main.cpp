// storm [SEED [WINDOW [MESSAGE]]]: see tools/storm
//
// Several processes share the windows. What ends one of them is told, and another one goes on
// without the message that did it.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstring>
#include <fstream>
#include <iostream>

#include "Storm.h"
#include "framework/logger/Log.h"
#include "support/City.h"
#include "support/TemporaryFolders.h"

namespace {

// Each announced step sets the alarm anew. SIGALRM ends a process that hangs, and main tells of it
// as of a crash.
constexpr unsigned LONGEST_STEP = 60;  // seconds
constexpr std::size_t MOST_WORKERS = 64, MOST_TROUBLES = 1000;

constexpr const char* START = "start";

using Name = char[64];

// What a process is at, where it can be read after its end.
struct Place {
  std::size_t round = 0;  // two for each window
  int window = 0;
  Storm::Data data = Storm::Data::None;
  Name what = {};
};

// Lies in memory that all processes share, hence the plain arrays: the contents of a longer
// std::string would stay in one process. A slot of broken is claimed by counting troubles up, so
// no two writers get the same one.
struct Shared {
  std::atomic<std::size_t> rounds = 0, troubles = 0;
  Place places[MOST_WORKERS];
  Name broken[MOST_TROUBLES] = {};  // messages that need not break anything again
};

// Mapped before the first fork, so that the children inherit it at the same address.
Shared& shared =
    *new (mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
        Shared;

struct {
  std::string seed = "3", message;  // none is all
  int window = 0;
} wish;

// copy returns at most 63 here, which leaves room for the closing zero; longer text is cut.
void write(Name& name, const std::string& text) { name[text.copy(name, sizeof name - 1)] = 0; }

void tell(const Place& place, const std::string& why) {
  const std::string what = place.what, window = std::to_string(place.window);
  const std::size_t number = shared.troubles++;
  // Presses and openings aren't remembered: their names would mean something else in another
  // window.
  if (number < MOST_TROUBLES && what.starts_with("GC_")) write(shared.broken[number], what);
  std::cout << "Seed " + wish.seed + ", window " + window +
                   (place.data == Storm::Data::None ? " without" : " with") + " its data, " + what +
                   ": " + why + "\nOnce more: tools/storm " + wish.seed + " " + window + " \"" +
                   what + "\"\n\n"
            << std::flush;
}

bool isWanted(const std::string& what) {
  // Without "open", Storm::pass would return before the message has its turn.
  if (!wish.message.empty()) return what == "open" || what == wish.message;
  return std::ranges::none_of(shared.broken, [&](const Name& name) { return what == name; });
}

void work(Place& place) {
  // Only an exception that nobody caught is told so.
  Log::initialize(Log::Trace::Off, [&place](const std::string& error) { tell(place, error); });
  // The 0 keeps what the caller has set.
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  setenv("GALLIUM_NOOP", "1", 0);  // nothing is rasterised
  if (!DeviceWindow::open("storm", 960, 640)) std::exit(1);
  const TemporaryFolders folders;
  if (!enterCity()) {
    std::fputs("tools/edition has not run\n", stderr);
    std::exit(1);
  }
  const std::vector<int> windows = Storm::windows();
  Storm storm(static_cast<unsigned>(std::stoul(wish.seed)), [&place](const std::string& what) {
    alarm(LONGEST_STEP);
    // Written before the step begins, so that main can read it if the process dies in it.
    write(place.what, what);
    return isWanted(what);
  });
  // Begins at the round in place, which may be one that a dead process left unfinished. Round 7 is
  // the fourth window with its data.
  for (; place.round < 2 * windows.size(); place.round = shared.rounds++) {
    place.window = windows[place.round / 2];
    place.data = place.round % 2 == 0 ? Storm::Data::None : Storm::Data::Told;
    if (wish.window == 0 || wish.window == place.window) storm.pass(place.window, place.data);
  }
}

struct Worker {
  Place& place;
  std::string log;

  pid_t start() const {
    // A death before the first announced step is told under this name, and main then starts no
    // other process in its stead.
    write(place.what, START);
    const pid_t process = fork();
    if (process != 0) return process;
    // From here on it is the child, which never returns to main's loop. Its log begins empty and
    // holds what it writes to stderr.
    if (!std::freopen(log.c_str(), "w", stderr)) std::exit(1);
    work(place);
    std::_Exit(0);  // nobody needs its rest
  }
  void tellEnd(int status) const {
    std::ifstream file(log);
    const std::string text{std::istreambuf_iterator(file), {}};
    tell(place, (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "it ended") + ("\n" + text));
  }
};

}  // namespace

// The game never needs so much memory. Its leaks are the tests' business.
extern "C" const char* __asan_default_options() {
  return "hard_rss_limit_mb=2048:detect_leaks=0:max_malloc_fill_size=0:malloc_context_size=8:"
         "quarantine_size_mb=16";
}

int main(int count, char** arguments) {
  if (count > 1) wish.seed = arguments[1];
  if (count > 2) wish.window = std::stoi(arguments[2]);
  if (count > 3) wish.message = arguments[3];
  const char* jobs = std::getenv("CMAKE_BUILD_PARALLEL_LEVEL");
  const std::size_t processors = jobs ? std::stoul(jobs) : std::thread::hardware_concurrency();
  const std::string logs = "/tmp/storm-" + std::to_string(getpid()) + "-";

  std::map<pid_t, Worker> workers;
  for (std::size_t i = 0; i < (wish.window ? 1 : std::min(processors, MOST_WORKERS)); ++i) {
    shared.places[i].round = shared.rounds++;
    const Worker worker{shared.places[i], logs + std::to_string(i)};
    workers.emplace(worker.start(), worker);
  }
  while (!workers.empty()) {
    int status = 0;
    const Worker worker = workers.extract(wait(&status)).mapped();
    if (status != 0) {
      worker.tellEnd(status);
      // A copy, since start overwrites the name in place.
      const std::string what = worker.place.what;
      // After a GC_ message the same round begins again without it. An opening or a press isn't
      // left out the next time, so the worker goes on to another round.
      if (!what.starts_with("GC_")) worker.place.round = shared.rounds++;
      if (wish.message.empty() && what != START) workers.emplace(worker.start(), worker);
    }
    unlink(worker.log.c_str());
  }
  std::cout << shared.troubles << " things broke in the storm" << std::endl;
  return shared.troubles == 0 ? 0 : 1;
}
