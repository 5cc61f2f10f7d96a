// Makes the edition: packets from the albums in art/, texts and settings from media/.
//
//   packer ART MEDIA FONTS ICONS OUTPUT [LANGUAGE...] [--sheets FOLDER]
//   packer --stills LIST FOLDER FONTS ICONS LANGUAGE
//
// An album is a text. Its lines describe one picture each; a line that begins with a colon starts a
// file: its path below the texture folder, the pixels for each layout unit, and for a bitmap font
// its name and size. After a line that begins with an equals sign, each picture is a file of its
// own, with its name in the path in place of {0}. Below a file's pictures, a line in angle brackets
// describes its movies, and lines that begin with an at sign its moving parts, see Motion.h.
#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "Album.h"
#include "Maps.h"
#include "Motion.h"
#include "Texts.h"
#include "art/skin/render.h"

namespace fs = std::filesystem;

namespace {

struct File {
  std::string album, path;
  double scale = 2;
  std::string more, face;  // a bitmap font's name
  double size = 0;
  std::vector<std::string> lines, moves;
  bool isSingle = false;
};

std::vector<File> readAlbums(const fs::path& folder) {
  std::vector<File> files;
  for (const auto& entry : fs::directory_iterator(folder)) {
    if (entry.path().extension() != ".txt") continue;
    std::ifstream album(entry.path());
    std::string single;
    double singleScale = 2;
    for (std::string line; std::getline(album, line);) {
      if (line.find_first_not_of(' ') == std::string::npos || line[0] == '#') continue;
      if (line[0] == '=') {
        std::istringstream words(line.substr(1));
        words >> single >> singleScale;
      } else if (line[0] == ':') {
        single.clear();
        File file;
        file.album = entry.path().stem();
        std::istringstream words(line.substr(1));
        words >> file.path >> file.scale >> file.face >> file.size;
        files.push_back(file);
      } else if (!single.empty()) {
        File file;
        file.album = entry.path().stem();
        file.scale = singleScale;
        file.path = single;
        file.path.replace(single.find("{0}"), 3, line.substr(0, line.find(' ')));
        file.lines = {line};
        file.isSingle = true;
        files.push_back(file);
      } else if (line[0] == '@') {
        files.back().moves.push_back(line.substr(1));
      } else if (line[0] == '<') {
        files.back().more += line;
      } else {
        files.back().lines.push_back(line);
      }
    }
  }
  return files;
}

std::string content(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file, std::ios::binary).rdbuf();
  return text.str();
}

// What a file was made from: the lines, the program that draws them, and painted pictures.
std::string stamp(const File& file, const std::string& program, const fs::path& painted) {
  std::string all = program + file.more + std::to_string(file.scale);
  std::error_code none;
  for (const auto& picture : fs::directory_iterator(painted, none)) {
    all += picture.path().filename().string() +
           std::to_string(picture.last_write_time().time_since_epoch().count());
  }
  for (const auto* lines : {&file.lines, &file.moves})
    for (const auto& line : *lines) all += line + "\n";
  return std::to_string(std::hash<std::string>()(all));
}

std::string pathOf(const File& file, const std::string& output, const std::string& language) {
  std::string path = output + "/" + language + "/atf-h/pc/" + file.path;
  if (const auto at = path.find("{lang}"); at != std::string::npos) path.replace(at, 6, language);
  return path;
}

// A file, and the languages that read the same in it: the first gets it drawn, the others share it.
struct Job {
  const File* file;
  std::vector<std::string> languages;
};

void addJobs(const File& file, const std::vector<std::string>& languages, std::vector<Job>& jobs) {
  const bool hasWords = std::ranges::any_of(
      file.lines, [](const std::string& line) { return line.find('|') != std::string::npos; });
  Job chinese{&file, {}}, others{&file, {}};
  for (const auto& language : languages) {
    (hasWords && !readsChinese(language) ? others : chinese).languages.push_back(language);
  }
  for (Job& job : {std::ref(chinese), std::ref(others)}) {
    if (!job.languages.empty()) jobs.push_back(std::move(job));
  }
}

void share(const fs::path& file, const fs::path& other) {
  std::error_code error;
  fs::remove(other, error);
  fs::create_hard_link(file, other, error);
  if (error) fs::copy_file(file, other);
}

// Single pictures as PNG files, for whatever else is made of them.
int drawStills(const std::vector<std::string>& words) {
  skin::useFonts(words[3]);
  skin::useIcons(words[4]);
  std::ifstream list(words[1]);
  for (std::string line; std::getline(list, line);) {
    if (line.empty() || line[0] == '#') continue;
    for (auto& drawing : draw(Entry(line, readsChinese(words[5])))) {
      const std::string name = drawing.name;
      Album album(1.5);
      album.add(std::move(drawing), {});
      const Sprite& sprite = album.sprites().front();
      writeFile(fs::absolute(words[2]).string() + "/" + name + ".png",
                png(sprite.pixels, sprite.width, sprite.height));
    }
  }
  return 0;
}

}  // namespace

int main(int count, char** arguments) try {
  std::vector<std::string> words(arguments + 1, arguments + count);
  if (words.size() == 6 && words[0] == "--stills") return drawStills(words);
  std::string sheets;
  if (words.size() > 1 && words[words.size() - 2] == "--sheets") {
    sheets = words.back();
    words.resize(words.size() - 2);
  }
  if (words.size() < 5) {
    std::cerr << "packer ART MEDIA FONTS ICONS OUTPUT [LANGUAGE...] [--sheets FOLDER]\n";
    return 2;
  }
  for (auto& word : {&words[0], &words[1], &words[4], &sheets}) {
    if (!word->empty()) *word = fs::absolute(*word);
  }
  const std::string art = words[0], output = words[4];
  std::vector<std::string> languages(words.begin() + 5, words.end());
  if (languages.empty()) languages = {"zh_CN"};
  skin::useFonts(words[2]);
  skin::useIcons(words[3]);
  for (const auto& language : languages) {
    writeTexts(words[1], output, language);
    writeMaps(output, language);
  }

  const auto files = readAlbums(art + "/albums");
  std::vector<Job> jobs;
  for (const File& file : files) addJobs(file, languages, jobs);
  for (const Job& job : jobs) {
    for (const auto& language : job.languages) {
      fs::create_directories(fs::path(pathOf(*job.file, output, language)).parent_path());
    }
  }
  if (!sheets.empty()) fs::create_directories(sheets);
  const std::string program =
      std::to_string(fs::last_write_time(arguments[0]).time_since_epoch().count());
  std::atomic<std::size_t> next = 0;
  std::atomic<int> made = 0, failed = 0;
  std::mutex telling;
  std::map<std::string, Album> shown;  // the contact sheets; single pictures of an album share one
  const auto work = [&] {
    for (std::size_t i; (i = next++) < jobs.size();) {
      const auto& [file, readers] = jobs[i];
      const std::string& language = readers.front();
      const std::string path = pathOf(*file, output, language);
      const std::string painted = art + "/painted/" + file->album;
      const std::string mark = stamp(*file, program, painted);
      const bool isFresh = std::ranges::all_of(readers, [&](const std::string& reader) {
        const std::string own = pathOf(*file, output, reader);
        return content(own + ".stamp") == mark && fs::exists(own);
      });
      if (sheets.empty() && isFresh) continue;
      Album album(file->scale);
      for (const auto& line : file->lines) {
        try {
          const Entry entry(line, readsChinese(language));
          for (auto& drawing : draw(entry)) album.add(std::move(drawing), painted);
        } catch (const std::exception& problem) {
          const std::lock_guard lock(telling);
          std::cerr << file->album << ": " << line << ": " << problem.what() << "\n";
          ++failed;
        }
      }
      if (album.sprites().empty()) continue;
      const std::string name = fs::path(file->path).stem();
      const std::string more =
          file->moves.empty() ? file->more : motion(name, file->moves, album.sprites());
      file->face.empty() ? album.write(path, name, more)
                         : album.writeFont(path, file->face, file->size);
      writeFile(path + ".stamp", mark);
      for (std::size_t k = 1; k < readers.size(); ++k) {
        for (const char* part : {"", ".stamp"})
          share(path + part, pathOf(*file, output, readers[k]) + part);
      }
      if (!sheets.empty()) {
        const std::lock_guard lock(telling);
        const std::string sheet = file->isSingle ? "" : "-" + name;
        shown.try_emplace(file->album + sheet + "-" + language, 1).first->second.take(album);
      }
      ++made;
    }
  };
  std::vector<std::thread> workers;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    workers.emplace_back(work);
  for (auto& worker : workers) worker.join();
  for (auto& [name, album] : shown) album.writeSheet(sheets + "/" + name + ".png");
  std::cout << made << " of " << jobs.size() << " packets made\n";
  return failed > 0;
} catch (const std::exception& problem) {
  std::cerr << problem.what() << "\n";
  return 1;
}
