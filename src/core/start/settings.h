#pragma once
// Settings of the deployment (assets/config/settings.json): keys, hosts, addresses, identifiers. Never logged.
#include <string>
#include <string_view>

std::string Setting(std::string_view name);  // "" when unset
