// Makes the packets that the albums describe, on all cores, where they have changed.
#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "Album.h"
#include "AlbumText.h"

class Workshop {
 public:
  struct Places {
    std::string art, output, sheets;  // sheets: for pictures of all that is made, or nothing
    std::string program;              // whose age makes everything old
  };
  Workshop(Places places, std::vector<std::string> languages);

  bool make();  // says what it did, and what it could not do

 private:
  // A file, and the languages that read the same in it: the first gets it drawn, the others share
  // it.
  struct Job {
    const AlbumFile* file;
    std::vector<std::string> readers;
  };

  void add(const AlbumFile& file);
  void tell(std::size_t job);
  void make(const Job& job);
  bool fill(Album& album, const Job& job);
  std::string pathOf(const AlbumFile& file, const std::string& language) const;
  std::string paintedFor(const std::string& album) const {
    return places_.art + "/painted/" + album;
  }
  std::string stamp(const AlbumFile& file) const;
  void removeOthers() const;
  void complain(const std::string& what, const std::exception& problem);

  Places places_;
  std::vector<std::string> languages_;
  std::vector<AlbumFile> files_;
  std::vector<Job> jobs_;
  std::mutex telling_;
  std::map<std::string, Album> shown_;  // the contact sheets, by album and language
  std::atomic<int> made_ = 0, failed_ = 0;
};
