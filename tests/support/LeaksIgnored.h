#pragma once

extern "C" __attribute__((weak)) void __lsan_disable();
extern "C" __attribute__((weak)) void __lsan_enable();

// Disables the leak checker, because the graphics driver doesn't free all memory when its window is closed.
// Declare this member before the application.
struct LeaksIgnored {
  LeaksIgnored() {
    if (__lsan_disable) __lsan_disable();
  }
  ~LeaksIgnored() {
    if (__lsan_enable) __lsan_enable();
  }
};
