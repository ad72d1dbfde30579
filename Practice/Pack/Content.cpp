#include "Practice/Pack/Content.h"

namespace Practice {

std::filesystem::path ContentFolder() { return CONTENT_FOLDER; }

}  // namespace Practice
