/*
 * Keeps images of the process's writable memory and brings them back, also in another fork. The
 * constructor copies that memory once as the beginning; an image holds just the blocks of 128
 * bytes that differ from it. Prepare comes first, then the constructor, then the forks, and each
 * fork calls EnterFork before it saves or loads. The beginning and the images are shared between
 * forks, while the list of touched pages is each fork's own. The stack is left out, so local
 * variables keep their values through a Load.
 */
#include "memory.h"

#include <fcntl.h>
#include <malloc.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <fstream>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>

namespace {

constexpr std::size_t kPage = 4096, kBlock = 128, kBlocksInPage = kPage / kBlock;
constexpr std::size_t kRoom = 32 << 20;  // for what the game takes later on
// Room for 512 MB of memory, and for 8 MB of differences in an image.
constexpr std::uint32_t kMostPages = 1 << 17, kMostBlocks = 1 << 16;
constexpr int kMostRanges = 256;

// Zeros that belong to no image.
template <typename T>
T* NewOwn(std::size_t count, int sharing) {
  void* memory =
      mmap(nullptr, sizeof(T) * count, PROT_READ | PROT_WRITE, sharing | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("no memory for images of the game");
  return static_cast<T*>(memory);
}

// See "pagemap" in the kernel's documentation.
bool IsPresent(std::uint64_t flags) { return flags >> 63 & 1; }
bool IsOwn(std::uint64_t flags) {  // shared with no other fork, so it was written to
  bool ofFile = flags >> 61 & 1, mappedOnce = flags >> 56 & 1;
  return IsPresent(flags) && mappedOnce && !ofFile;
}

long Faults() {
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  return usage.ru_minflt;
}

}  // namespace

struct Memory::Image {  // what differs from the beginning
  std::uint32_t count;
  std::uint32_t places[kMostBlocks];  // page * kBlocksInPage + block
  char blocks[kMostBlocks][kBlock];
};

struct Memory::State {
  struct Range {
    char* begin;
    std::uint32_t firstPage, pages;
  };
  Range ranges[kMostRanges];
  int rangeCount;
  struct Page {
    char *now, *before;
    bool touched;
  };
  Page pages[kMostPages];
  std::uint32_t touched[kMostPages], touchedCount;
  std::uint64_t flags[kMostPages];
  int pagemap;
  long faults;

  // Reads the flags of a range's pages.
  void Look(const Range& range) {
    // The pagemap has 8 bytes for each page of the address space: address 0x5000 is page 5, at
    // offset 40. The flags of the range looked at before are overwritten.
    auto first = reinterpret_cast<std::uintptr_t>(range.begin) / kPage;
    if (pread(pagemap, flags, range.pages * sizeof *flags, first * sizeof *flags) < 0) _exit(1);
  }
};

void Memory::Prepare() {
  // The ranges are read once, in the constructor. A block that malloc mapped on its own later
  // would lie in none of them and be missing from the images.
  mallopt(M_MMAP_MAX, 0);  // all in one piece, which stays
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
}

Memory::Memory(int images) : m_images(NewOwn<Image>(images, MAP_SHARED)) {
  // Taken and given back, so that the heap has already grown when its range is read. Without
  // volatile the compiler may drop the pair.
  void* volatile room = malloc(kRoom);
  free(room);
  std::stringstream maps;
  maps << std::ifstream("/proc/self/maps").rdbuf();
  m_state = NewOwn<State>(1, MAP_PRIVATE);  // after the reading, for it isn't to be in it
  m_state->pagemap = open("/proc/self/pagemap", O_RDONLY);
  std::uint32_t pages = 0;
  for (std::string line; std::getline(maps, line);) {
    unsigned long begin, end;
    char rights[5];
    // Private writable memory only. That leaves out the images, which are shared, and the stack,
    // which Load itself runs on.
    if (std::sscanf(line.c_str(), "%lx-%lx %4s", &begin, &end, rights) != 3 || std::strcmp(rights, "rw-p") != 0 ||
        line.ends_with("[stack]"))
      continue;
    State::Range range{reinterpret_cast<char*>(begin), pages, static_cast<std::uint32_t>((end - begin) / kPage)};
    pages += range.pages;
    if (pages > kMostPages || m_state->rangeCount == kMostRanges) throw std::runtime_error("the game is too large");
    m_state->ranges[m_state->rangeCount++] = range;
  }
  char* before = NewOwn<char>(pages * kPage, MAP_SHARED);
  for (auto& range : std::span(m_state->ranges, m_state->rangeCount)) {
    m_state->Look(range);
    for (std::uint32_t i = 0; i < range.pages; ++i, before += kPage) {
      char* now = range.begin + i * kPage;
      m_state->pages[range.firstPage + i] = {now, before, false};
      // Reading an absent page would make the kernel map it. Its copy stays zeros, as untouched
      // anonymous memory reads.
      if (IsPresent(m_state->flags[i])) std::memcpy(before, now, kPage);
    }
  }
  close(m_state->pagemap);
}

// What happened between the beginning and the fork counts as touched too.
void Memory::EnterFork() {
  // Opened anew, because a pagemap opened by the parent would go on showing the parent's memory.
  m_state->pagemap = open("/proc/self/pagemap", O_RDONLY);
  for (auto& range : std::span(m_state->ranges, m_state->rangeCount)) {
    m_state->Look(range);
    for (std::uint32_t i = 0; i < range.pages; ++i) {
      auto& page = m_state->pages[range.firstPage + i];
      // Pages changed before the fork are still shared with the parent, so IsOwn doesn't tell
      // them; their bytes have to be compared.
      if (IsPresent(m_state->flags[i]) && std::memcmp(page.now, page.before, kPage) != 0) Touch(range.firstPage + i);
    }
  }
}

void Memory::Touch(std::uint32_t page) {
  // Each page gets into the list once, so the list can't outgrow its array. It is never emptied.
  if (std::exchange(m_state->pages[page].touched, true)) return;
  m_state->touched[m_state->touchedCount++] = page;
}

void Memory::FindTouched() {
  // The first write to a shared page costs a fault, and later ones hit a page already listed. With
  // no new fault the slow look at all flags can be skipped.
  if (Faults() == m_state->faults) return;  // each first touch is one
  for (auto& range : std::span(m_state->ranges, m_state->rangeCount)) {
    m_state->Look(range);
    for (std::uint32_t i = 0; i < range.pages; ++i)
      if (IsOwn(m_state->flags[i])) Touch(range.firstPage + i);
  }
  m_state->faults = Faults();
}

bool Memory::Save(int index) {
  Image& image = m_images[index];
  FindTouched();
  image.count = 0;
  for (std::uint32_t number : std::span(m_state->touched, m_state->touchedCount)) {
    auto& page = m_state->pages[number];
    for (std::uint32_t i = 0; i < kBlocksInPage; ++i) {
      if (std::memcmp(page.now + i * kBlock, page.before + i * kBlock, kBlock) == 0) continue;
      // Too much differs. The image is incomplete then and mustn't be loaded.
      if (image.count == kMostBlocks) return false;
      // Page and block in one number: block 5 of page 3 is 3 * 32 + 5 = 101. Load takes it apart
      // again, to page 3 and offset 5 * 128 = 640.
      image.places[image.count] = number * kBlocksInPage + i;
      std::memcpy(image.blocks[image.count++], page.now + i * kBlock, kBlock);
    }
  }
  m_state->faults = Faults();  // those were the image's
  return true;
}

void Memory::Load(int index) {
  // Pages written since the last look must be in the list first, or they would keep their newer
  // bytes.
  FindTouched();
  const Image& image = m_images[index];
  for (std::uint32_t page : std::span(m_state->touched, m_state->touchedCount))
    std::memcpy(m_state->pages[page].now, m_state->pages[page].before, kPage);
  // The image holds differences from the beginning, so it goes on top after all touched pages have
  // been set back.
  for (std::uint32_t i = 0; i < image.count; ++i) {
    std::uint32_t page = image.places[i] / kBlocksInPage;
    Touch(page);  // by another fork
    std::memcpy(m_state->pages[page].now + image.places[i] % kBlocksInPage * kBlock, image.blocks[i], kBlock);
  }
  m_state->faults = Faults();
}
