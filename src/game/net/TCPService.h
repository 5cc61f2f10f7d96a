// The way out for requests.
#pragma once

class Writer;

class TCPService {
 public:
  // Frames and sends a request at once. False when there is no link.
  static bool sendPackage(int id, const Writer& body);

  // Whether such a request is still without its answer. It has one now.
  static bool takeAnswer(int id);
};
