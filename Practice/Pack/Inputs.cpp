#include "Practice/Pack/Inputs.h"

#include <link.h>

#include "Model/Res/FileHelper.h"
#include "Practice/Pack/Folders.h"

namespace Practice {
namespace {

namespace fs = std::filesystem;

// Returns the notes that the linker has written into this program. One is the build ID, a digest of the program.
std::string ProgramNotes() {
    std::string notes;
    const auto add = [](dl_phdr_info* program, std::size_t, void* all) {
        for (const auto& segment : std::span(program->dlpi_phdr, program->dlpi_phnum)) {
            if (segment.p_type != PT_NOTE) continue;
            const auto* const bytes = reinterpret_cast<const char*>(program->dlpi_addr + segment.p_vaddr);
            static_cast<std::string*>(all)->append(bytes, segment.p_memsz);
        }
        return 1;  // stop: libraries follow
    };
    dl_iterate_phdr(add, &notes);
    return notes;
}

// Returns false for files in drafts and other folders that aren't packed. Only their XML is checked.
bool IsRead(const fs::path& file) {
    return !file.has_parent_path() || file.extension() == ".xml" ||
           PackedFolders().contains(file.begin()->string());
}

}  // namespace

std::string DescribeInputs(const fs::path& sources) {
    std::vector<fs::path> folders{sources};
    for (const std::string& name : PackedFolders()) {
        // A packed folder may be a link. The packer follows no other links to folders.
        const fs::path folder = sources / name;
        if (fs::is_symlink(folder) && fs::is_directory(folder)) folders.push_back(folder);
    }
    std::vector<std::string> entries;
    for (const fs::path& folder : folders) {
        for (const auto& entry : fs::recursive_directory_iterator(folder)) {
            const fs::path name = entry.path().lexically_relative(sources);
            if (!entry.is_regular_file())
                entries.push_back(name);  // the packer checks the names of folders, even if they are empty
            else if (IsRead(name))
                entries.push_back(name.string() + ' ' + Model::MD5Helper::FileMD5(entry.path()));
        }
    }
    std::ranges::sort(entries);
    std::string inputs = ProgramNotes() + sources.string();
    for (const std::string& entry : entries) inputs += '\n' + entry;
    return inputs;
}

}  // namespace Practice
