#pragma once

extern "C" __attribute__((weak)) void __lsan_disable();
extern "C" __attribute__((weak)) void __lsan_enable();

// The graphics driver keeps a little memory when its window goes, which is not ours to free. Put this before
// the application in a test.
struct LeaksIgnored {
  LeaksIgnored() {
    if (__lsan_disable) __lsan_disable();
  }
  ~LeaksIgnored() {
    if (__lsan_enable) __lsan_enable();
  }
};
