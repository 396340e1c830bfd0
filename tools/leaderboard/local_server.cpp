/*
 * Listens on a loopback port and hands the requests to a callback, one connection at a time. The
 * constructor opens the socket and starts the thread, whose loop accepts a connection, serves it
 * and closes it. A request is gathered until its head and body are in, then taken apart and passed
 * to the callback, which therefore runs on the server's thread and not on the owner's. Waiting is
 * done in short polls, so that the stop flag set by the destructor is soon seen.
 */
#include "leaderboard/local_server.h"

#include <arpa/inet.h>
#include <fmt/format.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/data/text.h"

namespace {

constexpr int kLookAround = 50;  // milliseconds between looks whether to stop
constexpr int kPatience = 1500;  // milliseconds without a byte of the request
constexpr std::size_t kLongestRequest = 1 << 20;

std::string Decoded(std::string_view text) {
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // "%41" becomes "A". A percent sign without two hex digits behind it stays as it is, so "100%"
    // is left alone.
    const std::string code(text.substr(i + 1, 2));
    if (text[i] == '%' && code.size() == 2 && code.find_first_not_of("0123456789abcdefABCDEF") == code.npos) {
      decoded += static_cast<char>(std::stoi(code, nullptr, 16));
      i += 2;
    } else {
      decoded += text[i];
    }
  }
  return decoded;
}

// A missing, unreadable or negative length counts as 0, and the request is then whole as soon as
// its head ends.
std::size_t BodyLength(const std::string& head) {
  for (const std::string& line : Split(head, '\n')) {
    const std::string header = ToLower(line);
    if (header.starts_with("content-length:"))
      return static_cast<std::size_t>(std::max(ParseInt(Trim(header.substr(15))).value_or(0), 0));
  }
  return 0;
}

LocalRequest ReadRequest(const std::string& text, std::size_t headEnd) {
  LocalRequest request{.head = text.substr(0, headEnd), .body = text.substr(headEnd + 4)};
  const auto words = Split(request.head.substr(0, request.head.find('\r')), ' ');
  if (words.size() < 2) return request;
  request.method = words[0];
  // Split before decoding, so that an encoded "&" or "=" stays part of its value: "/a%20b?x=1%262"
  // gives the path "/a b" and x = "1&2".
  const auto address = Split(words[1], '?');
  request.path = Decoded(address[0]);
  if (address.size() > 1)
    for (const std::string& pair : Split(address[1], '&')) {
      const std::size_t sign = std::min(pair.find('='), pair.size() - 1);
      if (!pair.empty()) request.query[Decoded(pair.substr(0, sign))] = Decoded(pair.substr(sign + 1));
    }
  return request;
}

}  // namespace

std::string LocalServer::Reply(int status, std::string_view body, std::string_view headers) {
  return fmt::format(
      "HTTP/1.1 {} \r\nContent-Type: application/json\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}", status,
      body.size(), headers, body);
}

LocalServer::LocalServer(Answerer answerer, int port)
    : m_answerer(std::move(answerer)), m_socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  const int on = 1;
  setsockopt(m_socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<std::uint16_t>(port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(m_socket, 16) != 0) {
    // The destructor doesn't run when the constructor throws, so the socket is closed here.
    close(m_socket);
    throw std::runtime_error(fmt::format("port {} can't be opened", port));
  }
  // With port 0 the system has picked one, and it is known only after bind.
  getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
  url = fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port));
  m_thread = std::thread([this] { Work(); });
}

LocalServer::~LocalServer() {
  m_stop = true;
  // The thread has to end before the socket is closed, for it still polls it.
  m_thread.join();
  close(m_socket);
}

void LocalServer::Work() {
  while (!m_stop) {
    pollfd waiting{m_socket, POLLIN, 0};
    if (poll(&waiting, 1, kLookAround) <= 0) continue;
    const int peer = accept(m_socket, nullptr, nullptr);
    if (peer < 0) continue;
    Serve(peer);
    close(peer);
  }
}

void LocalServer::Serve(int peer) {
  std::string text, answer;
  bool answered = false;
  // 30 quiet looks of 50 ms in a row end the wait for a request. Once the callback has given "",
  // silence no longer counts, and the loop runs until the peer hangs up or the server stops.
  for (int silence = 0; !m_stop && (answered || silence < kPatience);) {
    pollfd waiting{peer, POLLIN, 0};
    if (poll(&waiting, 1, kLookAround) <= 0) {
      silence += kLookAround;
      continue;
    }
    silence = 0;
    char bytes[4096];
    const ssize_t count = recv(peer, bytes, sizeof bytes, 0);
    if (count <= 0) {
      if (answered) ++hungUp;
      return;
    }
    text.append(bytes, static_cast<std::size_t>(count));
    const std::size_t headEnd = text.find("\r\n\r\n");
    if (text.size() > kLongestRequest) return;
    if (answered || headEnd == text.npos || text.size() < headEnd + 4 + BodyLength(text.substr(0, headEnd))) continue;
    answered = true;
    answer = m_answerer(ReadRequest(text, headEnd));
    if (answer.empty()) continue;
    for (std::size_t sent = 0; sent < answer.size();) {
      // send may take just a part of the answer. MSG_NOSIGNAL turns a peer that is gone into an
      // error here instead of a SIGPIPE, which would end the program.
      const ssize_t now = send(peer, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
      if (now <= 0) return;
      sent += static_cast<std::size_t>(now);
    }
    return;
  }
}
