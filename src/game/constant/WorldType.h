#pragma once

// A hero fights in two worlds at once: that of its own server, and the one between servers.
enum class WorldType { Home, Cross };
