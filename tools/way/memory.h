#pragma once
// The whole memory of a process, to go back to earlier moments: an image takes 0.1 MB and 0.5 ms, a fork 10 ms.
//
// The stack is left out: whatever shall go back must lie on the heap, and no other thread may run. An image fits
// all forks of the process that made the Memory.
#include <cstdint>

class Memory {
 public:
  static void Prepare();  // before the first thing is made

  // Notes the beginning, which is image 0. The forks share the images, and each of them goes its own ways.
  explicit Memory(int images);
  void EnterFork();

  bool Save(int image);  // false if far too much has changed
  void Load(int image);

 private:
  struct Image;
  struct State;
  void FindTouched();
  void Touch(std::uint32_t page);

  Image* m_images;
  State* m_state;  // lies in memory of its own, which doesn't go back
};
