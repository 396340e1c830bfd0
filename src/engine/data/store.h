#pragma once
// The settings store: small values by key, kept in the player's save file.
#include <stdexcept>
#include <string>
#include <string_view>

struct SaveInUse : std::runtime_error {
  using std::runtime_error::runtime_error;
};

namespace Store {
int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
bool Has(std::string_view key);
void Delete(std::string_view key);
void Flush();  // writes to the file beside the game, once for all flushes of a frame; also done when the game ends
bool Failing();  // the last write failed: what the player reaches now would be lost

// A file that can't be read counts as empty and is kept beside it. Throws SaveInUse while another game has it open, and
// std::invalid_argument for a folder.
void Open(const std::string& file);
void OpenInMemory();  // for tests
void Advance();       // every frame
void Close();         // saves what has changed, and waits for it
}  // namespace Store
