#pragma once

#include <cstddef>

// How often the calling thread has taken memory with `new` so far, in the program and its libraries.
size_t Allocations();
