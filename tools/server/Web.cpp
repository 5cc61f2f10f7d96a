#include "Web.h"

#include <httplib.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "Rules.h"

namespace {

constexpr std::size_t THREADS = 128;
constexpr const char* HOST = "127.0.0.1";
constexpr const char* PACKAGED = "http://127.0.0.1:8700/";  // what the edition's files name

std::string read(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  std::ostringstream bytes;
  bytes << file.rdbuf();
  return bytes.str();
}

// Only the game and this server's own pages may ask: any page that a player visits could.
bool isForeign(const httplib::Request& request, int port) {
  const std::string host = request.get_header_value("Host"),
                    origin = request.get_header_value("Origin"),
                    site = request.get_header_value("Sec-Fetch-Site"),
                    own = ":" + std::to_string(port);
  return (host != HOST + own && host != "localhost" + own) ||
         (!origin.empty() && origin != "http://" + host) || site == "cross-site" ||
         site == "same-site";
}

}  // namespace

Web::Web(int port, Places places, std::function<std::string(const std::string&, const Json&)> ask,
         std::function<void(Json)> note)
    : places_(std::move(places)),
      ask_(std::move(ask)),
      note_(std::move(note)),
      server_(std::make_unique<httplib::Server>()) {
  server_->set_keep_alive_max_count(1);  // or the end would wait for idle clients
  // Who begins a request and doesn't end it takes a thread for some seconds, until he is hung up.
  server_->new_task_queue = [] { return new httplib::ThreadPool(THREADS); };
  server_->set_socket_options([this](int door) {
    httplib::default_socket_options(door);
    door_ = door;
  });
  server_->set_mount_point("/", places_.pages);
  server_->set_mount_point("/", places_.edition);
  server_->set_pre_routing_handler(
      [this](const httplib::Request& request, httplib::Response& response) {
        return handle(request, response) ? httplib::Server::HandlerResponse::Handled
                                         : httplib::Server::HandlerResponse::Unhandled;
      });
  port_ = port == 0                           ? server_->bind_to_any_port(HOST)
          : server_->bind_to_port(HOST, port) ? port
                                              : -1;
  if (port_ < 0) throw std::runtime_error("port " + std::to_string(port) + " is taken");
  listen(door_, SOMAXCONN);  // the library lets only five wait, and a game loads more files at once
  thread_ = std::thread([this] { server_->listen_after_bind(); });
  while (!server_->is_running()) std::this_thread::yield();
}

Web::~Web() { end(); }

void Web::end() {
  if (isEnding_.exchange(true)) return;
  server_->stop();
  thread_.join();
}

void Web::spoil(const std::string& path, const Json& how) {
  const std::lock_guard lock(guard_);
  spoilt_.erase(path);
  if (!how.is_null()) spoilt_[path] = how;
}

bool Web::handle(const httplib::Request& request, httplib::Response& response) {
  Json entry{{"web", request.path},
             {"method", request.method},
             {"referer", request.get_header_value("Referer")}};
  if (request.has_param("with")) entry["with"] = request.get_param_value("with");
  note_(entry);
  if (isForeign(request, port_)) {
    response.status = 403;
    return true;
  }
  if (isSpoilt(request.path, response)) return true;
  const std::string name = request.path.substr(request.path.rfind('/') + 1);
  // A page such as "/kit/" answers for all below it.
  const std::string folder = request.path.substr(0, request.path.find('/', 1) + 1);
  const std::string page = Pages::find(folder) ? folder : request.path;
  const bool isPage = Pages::find(page);
  if (isPage || (name.starts_with("client.") && name.ends_with(".php"))) {
    Json query = Json::object();
    for (const auto& [key, value] : request.params) query[key] = value;
    if (page != request.path) query["path"] = request.path.substr(page.size());
    const std::string answer = ask_(isPage ? page : name, query);
    if (answer.empty()) response.status = 404;
    response.set_content(answer, isPage ? "text/html; charset=utf-8" : "text/plain");
    return true;
  }
  if (request.path.ends_with("media/config.xml")) {
    response.set_content(configuration(), "text/xml");
    return true;
  }
  const bool isServices = name == "service.xml";
  if (isServices || request.path.starts_with("/update/version/")) {
    std::string list = addressed(request.path);
    if (list.empty() && isServices) list = addressed("/media/zh_CN/config/service.xml");
    if (list.empty()) return false;
    response.set_content(list, "text/xml");
    return true;
  }
  return false;
}

bool Web::isSpoilt(const std::string& path, httplib::Response& response) {
  Json how;
  {
    const std::lock_guard lock(guard_);
    const auto found = spoilt_.find(path);
    if (found == spoilt_.end()) return false;
    how = found->second;
  }
  if (how == "silent") {
    const auto isStillSo = [&] {
      const std::lock_guard lock(guard_);
      return spoilt_.contains(path) && !isEnding_;
    };
    while (isStillSo()) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  } else if (how == "half") {
    response.set_content_provider(1000, "text/plain",
                                  [](std::size_t at, std::size_t, httplib::DataSink& sink) {
                                    return at == 0 && sink.write("half", 4);
                                  });
  } else if (how.is_number()) {
    response.status = how;
  } else {
    response.set_content(how.is_string() ? how.get<std::string>() : how.dump(), "text/plain");
  }
  return true;
}

std::string Web::configuration() const {
  const std::string port = std::to_string(places_.gamePort);
  return "<config><ShowLog>0</ShowLog><LoginAddress>" + std::string(HOST) +
         "</LoginAddress><LoginPort>" + port + "</LoginPort><LoginPorts>" + port +
         "</LoginPorts><StrategyAddress>" + address() + "strategy/</StrategyAddress></config>";
}

// A file of the edition, with this server's address in it.
std::string Web::addressed(const std::string& path) const {
  std::string text = path.find("..") == path.npos ? read(places_.edition + path) : "";
  const std::string own = address(), packaged = PACKAGED;
  for (std::size_t at = 0; (at = text.find(packaged, at)) != text.npos; at += own.size())
    text.replace(at, packaged.size(), own);
  return text;
}
