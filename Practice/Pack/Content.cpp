/*
 * Returns the folder paths that the build defines as macros.
 */
#include "Practice/Pack/Content.h"

namespace Practice {

std::filesystem::path ContentFolder() { return CONTENT_FOLDER; }
std::filesystem::path PackFolder() { return PACK_FOLDER; }

}  // namespace Practice
