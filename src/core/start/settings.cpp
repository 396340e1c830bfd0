/*
 * Looks a name up in the settings configuration; a missing configuration, an unknown name and a
 * value that isn't a string all give "".
 */
#include "core/start/settings.h"

#include "engine/engine.h"

std::string Setting(std::string_view name) {
  const Json* settings = LoadConfig("settings");
  if (!settings || !settings->is_object()) return "";
  auto found = settings->find(std::string(name));
  return found != settings->end() && found->is_string() ? found->get<std::string>() : "";
}
