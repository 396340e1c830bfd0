#pragma once
#include <optional>
#include <string>
#include <string_view>

std::optional<std::string> ReadFile(const std::string& path);  // none when it can't be read
// Through a temporary file and a rename, so that a crash leaves the old file or the new one. Makes missing folders.
bool WriteFile(const std::string& path, std::string_view bytes);
