#pragma once

extern "C" __attribute__((weak)) void __lsan_disable();
extern "C" __attribute__((weak)) void __lsan_enable();

// Disables the leak checker as long as this object exists, because the graphics driver doesn't free all
// memory when its window is closed. If a test class has a member of this type, declare it before the member
// that opens the window.
struct LeaksIgnored {
  LeaksIgnored() {
    if (__lsan_disable) __lsan_disable();
  }
  ~LeaksIgnored() {
    if (__lsan_enable) __lsan_enable();
  }
};
