// Accounts, servers and roles: everything before the city.
#pragma once

void registLogin();
