#pragma once

#include <cstddef>

// Returns how often the calling thread has allocated memory with `new`, in the program and its libraries.
size_t Allocations();
