#include "Workshop.h"

#include <unistd.h>

#include <algorithm>
#include <exception>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <sstream>
#include <system_error>
#include <thread>

#include "Motion.h"
#include "platform/text/Language.h"

namespace fs = std::filesystem;

namespace {

constexpr auto STAMP = ".stamp";  // beside each packet: what it was made from

std::string content(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file, std::ios::binary).rdbuf();
  return text.str();
}

std::string age(const fs::path& file) {
  return std::to_string(fs::last_write_time(file).time_since_epoch().count());
}

void share(const fs::path& file, const fs::path& other) {
  std::error_code error;
  fs::remove(other, error);
  fs::create_hard_link(file, other, error);
  if (error) fs::copy_file(file, other);
}

}  // namespace

Workshop::Workshop(Places places, std::vector<std::string> languages)
    : places_(std::move(places)),
      languages_(std::move(languages)),
      files_(readAlbums(places_.art + "/albums")) {
  for (const AlbumFile& file : files_) add(file);
}

void Workshop::add(const AlbumFile& file) {
  Job chinese{&file, {}}, others{&file, {}};
  for (const auto& language : languages_) {
    (file.hasWords() && !readsChinese(language) ? others : chinese).readers.push_back(language);
    fs::create_directories(fs::path(pathOf(file, language)).parent_path());
  }
  for (Job& job : {std::ref(chinese), std::ref(others)}) {
    if (!job.readers.empty()) jobs_.push_back(std::move(job));
  }
}

std::string Workshop::pathOf(const AlbumFile& file, const std::string& language) const {
  std::string path = places_.output + "/" + language + "/atf-h/pc/" + file.path;
  if (const auto at = path.find("{lang}"); at != std::string::npos) path.replace(at, 6, language);
  return path;
}

std::string Workshop::stamp(const AlbumFile& file) const {
  std::string all = age(places_.program) + file.movies + std::to_string(file.scale);
  std::set<std::string> albums;
  for (const auto& line : file.lines) {
    all += line.text + "\n";
    albums.insert(line.album);
  }
  for (const auto& move : file.moves) all += move + "\n";
  std::error_code none;
  for (const auto& album : albums) {
    for (const auto& picture : fs::directory_iterator(paintedFor(album), none)) {
      all += picture.path().filename().string() + age(picture.path());
    }
  }
  return std::to_string(std::hash<std::string>()(all));
}

bool Workshop::make() {
  if (!places_.sheets.empty()) fs::create_directories(places_.sheets);
  const bool isSeen = ::isatty(STDOUT_FILENO) != 0;
  std::atomic<std::size_t> next = 0;
  std::exception_ptr trouble;
  std::vector<std::jthread> workers;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
    workers.emplace_back([&] {
      for (std::size_t job; (job = next++) < jobs_.size();) {
        if (isSeen) tell(job);
        try {
          make(jobs_[job]);
        } catch (const std::system_error&) {  // such as a full disk, which is so for all others
          const std::lock_guard lock(telling_);
          trouble = std::current_exception();
          next = jobs_.size();
        } catch (const std::exception& problem) {
          complain(jobs_[job].file->path, problem);
        }
      }
    });
  }
  workers.clear();
  if (isSeen) std::cout << "\r\033[K" << std::flush;
  if (trouble) std::rethrow_exception(trouble);
  for (auto& [name, album] : shown_) album.writeSheet(places_.sheets + "/" + name + ".png");
  removeOthers();
  std::cout << made_ << " of " << jobs_.size() << " packets made\n";
  return failed_ == 0;
}

// In a line of the terminal that goes again.
void Workshop::tell(std::size_t job) {
  const std::lock_guard lock(telling_);
  std::cout << "\r\033[KPainting the pictures: " << 100 * job / jobs_.size() << "%" << std::flush;
}

void Workshop::make(const Job& job) {
  const auto& [file, readers] = job;
  const std::string mark = stamp(*file), path = pathOf(*file, readers.front());
  const bool isFresh = std::ranges::all_of(readers, [&](const std::string& reader) {
    const std::string own = pathOf(*file, reader);
    return content(own + STAMP) == mark && fs::exists(own);
  });
  if (isFresh && places_.sheets.empty()) return;

  Album album(file->scale);
  const bool isWhole = fill(album, job);
  if (album.sprites().empty()) return;
  if (file->face.empty()) {
    album.write(
        path, file->name(),
        file->moves.empty() ? file->movies : motion(file->name(), file->moves, album.sprites()));
  } else {
    album.writeFont(path, file->face, file->size);
  }
  writeFile(path + STAMP, isWhole ? mark : "");
  for (std::size_t i = 1; i < readers.size(); ++i) {
    for (const char* part : {"", STAMP}) share(path + part, pathOf(*file, readers[i]) + part);
  }
  ++made_;
  if (places_.sheets.empty()) return;
  const std::lock_guard lock(telling_);
  for (const Sprite& sprite : album.sprites()) {
    shown_.try_emplace(sprite.album + "-" + readers.front(), 1).first->second.take(sprite);
  }
}

bool Workshop::fill(Album& album, const Job& job) {
  bool isWhole = true;
  for (const auto& line : job.file->lines) {
    try {
      const Entry entry(line.text, readsChinese(job.readers.front()));
      for (auto& drawing : draw(entry)) {
        album.add(std::move(drawing), line.album, paintedFor(line.album));
      }
    } catch (const std::exception& problem) {
      complain(line.album + ": " + line.text, problem);
      isWhole = false;
    }
  }
  return isWhole;
}

void Workshop::complain(const std::string& what, const std::exception& problem) {
  const std::lock_guard lock(telling_);
  std::cerr << what << ": " << problem.what() << "\n";
  ++failed_;
}

// Packets that no album describes any more.
void Workshop::removeOthers() const {
  std::set<fs::path> known;
  for (const AlbumFile& file : files_) {
    for (const auto& language : languages_)
      known.insert(fs::path(pathOf(file, language)).lexically_normal());
  }
  std::vector<fs::path> others;
  for (const auto& language : languages_) {
    for (const auto& entry :
         fs::recursive_directory_iterator(places_.output + "/" + language + "/atf-h/pc")) {
      fs::path packet = entry.path().lexically_normal();
      if (packet.extension() != STAMP) continue;
      packet.replace_extension();
      if (!known.contains(packet)) others.push_back(packet);
    }
  }
  for (const fs::path& packet : others) {
    fs::remove(packet);
    fs::remove(packet.string() + STAMP);
    std::cout << "removed " << packet.filename().string() << "\n";
  }
}
