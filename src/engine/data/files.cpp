/*
 * Reads whole files and replaces them in one step. WriteFile fills a temporary neighbour, flushes
 * it and only then renames it over the target.
 */
#include "engine/data/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

std::optional<std::string> ReadFile(const std::string& path) {
  std::error_code error;
  if (!std::filesystem::is_regular_file(path, error)) return std::nullopt;
  std::ifstream file(path, std::ios::binary);
  std::ostringstream bytes;
  // Copying nothing out of an empty file would set the fail bit, so the peek lets it pass as an
  // empty text.
  if (!file || (file.peek() != EOF && !(bytes << file.rdbuf()))) return std::nullopt;
  return std::move(bytes).str();
}

namespace {
bool WriteAll(int file, std::string_view bytes) {
  // write() may take only part of the bytes; the rest goes round again.
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0) return false;
    bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  return fsync(file) == 0;
}
}  // namespace

bool WriteFile(const std::string& path, std::string_view bytes) {
  std::error_code error;
  if (const auto folder = std::filesystem::path(path).parent_path(); !folder.empty())
    std::filesystem::create_directories(folder, error);
  const std::string temporary = path + ".new";
  const int file = open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file < 0) return false;
  const bool written = WriteAll(file, bytes);
  // Closed first, so that the descriptor goes even after a failed write.
  if (close(file) != 0 || !written) return false;
  std::filesystem::rename(temporary, path, error);
  return !error;
}
