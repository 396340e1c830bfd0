#pragma once
namespace LayoutQueue {
void Run();  // rebuilds the layouts that wait for it
}
