// The way out for requests.
#pragma once

class Writer;

class TCPService {
 public:
  // Frames and sends a request at once. False when there is no link.
  static bool sendPackage(int id, const Writer& body);
};
