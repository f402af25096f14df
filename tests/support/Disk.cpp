#include "support/Disk.h"

#include <csignal>

FullDisk::FullDisk(rlim_t maximumFileBytes) {
  signal(SIGXFSZ, SIG_IGN);  // otherwise this signal would end the test when a file gets too large
  getrlimit(RLIMIT_FSIZE, &previousLimit_);
  const rlimit limit{maximumFileBytes, previousLimit_.rlim_max};
  setrlimit(RLIMIT_FSIZE, &limit);
}

FullDisk::~FullDisk() {
  setrlimit(RLIMIT_FSIZE, &previousLimit_);
}
