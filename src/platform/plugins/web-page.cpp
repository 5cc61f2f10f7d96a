// Shows a web page over a rectangle of the game's window. Its argument is the X11 number of that
// window. Messages from the game: "place X Y WIDTH HEIGHT" in pixels, or an address to open; their
// end closes the page. Messages to the game: each new location, and "escape".
#include <gdk/gdkx.h>
#include <glib-unix.h>
#include <gtk/gtk.h>
#include <sys/socket.h>
#include <unistd.h>
#include <webkit2/webkit2.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

constexpr int GAME = STDIN_FILENO;  // a socket for both directions
constexpr std::size_t LONGEST_MESSAGE = 8000;

GtkWidget* window;
WebKitWebView* page;

Display* display() { return gdk_x11_get_default_xdisplay(); }
Window number() { return gdk_x11_window_get_xid(gtk_widget_get_window(window)); }

void endWell() { std::exit(EXIT_SUCCESS); }
void endBadly() { std::exit(EXIT_FAILURE); }

bool isWebAddress(const char* address) {
  return g_str_has_prefix(address, "http://") || g_str_has_prefix(address, "https://");
}

gboolean obeyGame(int, GIOCondition, void*) {
  char message[LONGEST_MESSAGE + 1]{};
  if (recv(GAME, message, LONGEST_MESSAGE, 0) <= 0) kill(0, SIGKILL);
  int x = 0, y = 0, width = 0, height = 0;
  if (std::sscanf(message, "place %d %d %d %d", &x, &y, &width, &height) == 4) {
    XMoveResizeWindow(display(), number(), x, y, static_cast<unsigned>(width),
                      static_cast<unsigned>(height));
    gtk_widget_show_all(window);  // not before, or a piece of it flashes in the corner
    // The page grows with the window, as the game does.
    webkit_web_view_set_zoom_level(page, std::max(1., std::min(width / 1240., height / 720.)));
  } else if (isWebAddress(message)) {
    webkit_web_view_load_uri(page, message);
  } else {
    endBadly();
  }
  return G_SOURCE_CONTINUE;
}

// Never waits: a page that changes its location all the time would fill the memory.
void tell(const char* message) {
  send(GAME, message, std::strlen(message), MSG_DONTWAIT | MSG_NOSIGNAL);
}

void tellLocation() {
  const char* location = webkit_web_view_get_uri(page);
  if (!location || !isWebAddress(location) || std::strlen(location) > LONGEST_MESSAGE) return;
  tell(location);
}

const char* addressOf(WebKitNavigationAction* action) {
  return webkit_uri_request_get_uri(webkit_navigation_action_get_request(action));
}

gboolean refuseOtherAddresses(WebKitWebView*, WebKitPolicyDecision* decision,
                              WebKitPolicyDecisionType type) {
  if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE) return FALSE;
  auto* navigation = WEBKIT_NAVIGATION_POLICY_DECISION(decision);
  const char* address =
      addressOf(webkit_navigation_policy_decision_get_navigation_action(navigation));
  if (isWebAddress(address) || g_str_has_prefix(address, "about:")) return FALSE;
  webkit_policy_decision_ignore(decision);
  return TRUE;
}

// What asks for a second window opens in this one.
GtkWidget* openHere(WebKitWebView*, WebKitNavigationAction* action) {
  webkit_web_view_load_uri(page, addressOf(action));
  return nullptr;
}

void cancelDownload(WebKitWebContext*, WebKitDownload* download) {
  webkit_download_cancel(download);
}
gboolean refuse() { return TRUE; }

gboolean takeKeyboard() {
  XSetInputFocus(display(), number(), RevertToParent, CurrentTime);
  return FALSE;
}

// Escape closes the page, but what has been typed there isn't lost by it: the first one only leaves
// the field.
void keepWords() {
  constexpr auto SCRIPT = R"(addEventListener("keydown", (event) => {
    const field = document.activeElement;
    if (event.key != "Escape" || !field?.matches(":read-write") || !field.value) return;
    field.blur();
    event.preventDefault();
  }))";
  WebKitUserScript* script =
      webkit_user_script_new(SCRIPT, WEBKIT_USER_CONTENT_INJECT_ALL_FRAMES,
                             WEBKIT_USER_SCRIPT_INJECT_AT_DOCUMENT_START, nullptr, nullptr);
  webkit_user_content_manager_add_script(webkit_web_view_get_user_content_manager(page), script);
  webkit_user_script_unref(script);
}

// What the page had no use for is the game's.
gboolean passEscape(GtkWidget*, GdkEventKey* key) {
  if (key->keyval == GDK_KEY_Escape) tell("escape");
  return FALSE;
}

WebKitWebContext* makeContext() {
  WebKitMemoryPressureSettings* memory = webkit_memory_pressure_settings_new();
  webkit_memory_pressure_settings_set_memory_limit(memory, 1000);
  webkit_memory_pressure_settings_set_kill_threshold(memory, 1);
  webkit_memory_pressure_settings_set_poll_interval(memory, 1);
  auto* context = WEBKIT_WEB_CONTEXT(
      g_object_new(WEBKIT_TYPE_WEB_CONTEXT, "memory-pressure-settings", memory,
                   "website-data-manager", webkit_website_data_manager_new_ephemeral(), nullptr));
  webkit_web_context_set_sandbox_enabled(context, TRUE);
  return context;
}

// Dark like the game until there is something to see.
void dress() {
  GtkCssProvider* look = gtk_css_provider_new();
  gtk_css_provider_load_from_data(look, "window:not(.popup) { background: #2a1510; }", -1, nullptr);
  gtk_style_context_add_provider_for_screen(gdk_screen_get_default(), GTK_STYLE_PROVIDER(look),
                                            GTK_STYLE_PROVIDER_PRIORITY_APPLICATION);
}

void build(Window parent) {
  WebKitWebContext* context = makeContext();
  page = WEBKIT_WEB_VIEW(webkit_web_view_new_with_context(context));
  const auto on = [](void* object, const char* signal, auto* handler) {
    g_signal_connect(object, signal, G_CALLBACK(handler), nullptr);
  };
  on(context, "download-started", cancelDownload);
  on(page, "notify::uri", tellLocation);
  on(page, "decide-policy", refuseOtherAddresses);
  on(page, "create", openHere);
  on(page, "context-menu", refuse);
  on(page, "enter-fullscreen", refuse);
  on(page, "print", refuse);
  on(page, "close", endWell);
  on(page, "web-process-terminated", endBadly);
  on(page, "button-press-event", takeKeyboard);
  keepWords();

  window = gtk_window_new(GTK_WINDOW_TOPLEVEL);
  g_signal_connect_after(window, "key-press-event", G_CALLBACK(passEscape), nullptr);
  gtk_container_add(GTK_CONTAINER(window), GTK_WIDGET(page));
  gtk_widget_realize(window);
  // As a child of the game's window it moves, hides and ends with that.
  XReparentWindow(display(), number(), parent, 0, 0);
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) return EXIT_FAILURE;
  setpgid(0, 0);  // so that all of its processes can be ended at once
  setenv("GDK_BACKEND", "x11", true);
  setenv("GDK_SCALE", "1", true);  // the game counts in pixels
  if (!gtk_init_check(&count, &arguments)) return EXIT_FAILURE;
  dress();
  build(std::strtoul(arguments[1], nullptr, 0));
  g_unix_fd_add(GAME, static_cast<GIOCondition>(G_IO_IN | G_IO_HUP), obeyGame, nullptr);
  gtk_main();
}
