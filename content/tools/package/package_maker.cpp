// Puts together the folder of files that the game reads:
//   package_maker CONTENT_FOLDER PACKAGE_FOLDER [PART_OF_PATHS]
// It draws the pictures and plays the sounds that the description files ask for, copies the finished files
// over them and adds the fonts. Only what changed since the last run is done again; what nobody asks for any
// more is removed.
#include <SDL_image.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <optional>
#include <set>
#include <stdexcept>
#include <thread>

#include "Artist.h"
#include "BitmapFont.h"
#include "ComicPages.h"
#include "Painted.h"
#include "base/Shape.h"
#include "monsters/Bestiary.h"
#include "sound/Recording.h"

namespace fs = std::filesystem;

namespace {

// What goes into the package as it stands. A finished picture wins over a described one.
const std::vector<std::string> finished = {"Assets", "Data", "Fonts",  "Pages",
                                           "Sound",  "Tov",  "images", "remote_config_data.txt"};

const std::map<std::string, std::string> fonts = {
    {"Fonts/NotoSansCJKjp-Medium_small.otf", "/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc"},
    {"Fonts/visitor1.ttf", "/usr/share/fonts/truetype/dotgothic16/DotGothic16-Regular.ttf"},
};

// How each file in the package was made, by its path there.
using Recipes = std::map<std::string, std::string>;

Recipes readRecipes(const fs::path& file) {
  Recipes recipes;
  std::ifstream in(file);
  for (std::string path, recipe; std::getline(in, path, '\t') && std::getline(in, recipe);)
    recipes[path] = recipe;
  return recipes;
}

void writeRecipes(const fs::path& file, const Recipes& recipes) {
  std::ofstream out(file);
  for (const auto& [path, recipe] : recipes) out << path << '\t' << recipe << '\n';
}

std::vector<fs::path> filesBelow(const fs::path& folder) {
  std::vector<fs::path> files;
  if (fs::is_regular_file(folder)) files.push_back(folder);
  if (!fs::is_directory(folder)) return files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.is_regular_file()) files.push_back(entry.path());
  }
  std::sort(files.begin(), files.end());
  return files;
}

// Changes with any file below the folder: other code may draw another picture from the same words.
std::string versionOf(const fs::path& folder) {
  size_t version = 0;
  for (const fs::path& file : filesBelow(folder)) {
    std::ifstream in(file);
    version ^= std::hash<std::string>()(std::string(std::istreambuf_iterator<char>(in), {}));
  }
  return std::to_string(version);
}

// By folder of the art. Each also changes with the folders whose headers it includes.
std::map<std::string, std::string> artVersionsOf(const fs::path& art) {
  constexpr std::string_view include = "#include \"";
  std::map<std::string, std::string> versions;
  for (const auto& folder : fs::directory_iterator(art)) {
    std::set<std::string> used = {folder.path().filename(), "base"};
    for (const fs::path& file : filesBelow(folder)) {
      std::ifstream in(file);
      for (std::string line; std::getline(in, line);) {
        if (line.starts_with(include)) used.insert(split(line.substr(include.size()), '/')[0]);
      }
    }
    for (const std::string& name : used) versions[folder.path().filename()] += versionOf(art / name);
  }
  return versions;
}

class PackageMaker {
 public:
  PackageMaker(fs::path content, fs::path package)
      : _content(std::move(content)),
        _package(std::move(package)),
        _list(_package / "files.txt"),
        _version(versionOf(_content / "tools/package")),
        _soundVersion(versionOf(_content / "tools/sound")),
        _artVersions(artVersionsOf(_content / "art")),
        _old(readRecipes(_list)) {
    Shape::load(_content / "art");
    for (const auto& folder : fs::directory_iterator(_content / "art")) monsters::Bestiary::load(folder);
  }

  // Makes only the pictures and sounds whose paths hold the text, for a quick look; none of the pictures may
  // place another.
  void sketch(const std::string& partOfPath) {
    const auto isOther = [&](const auto& made) { return made.path.find(partOfPath) == std::string::npos; };
    std::vector<Drawing> drawings = collectPictures();
    std::erase_if(drawings, isOther);
    std::vector<Sound> sounds = readSounds(_content);
    std::erase_if(sounds, isOther);
    Artist artist(_package);
    const size_t drawn = drawChanged(artist, std::move(drawings));
    printf("%zu pictures drawn, %zu sounds recorded\n", drawn, recordChanged(std::move(sounds)));
  }

  void run() {
    // An interrupted run must not pass for a finished one.
    fs::remove(_list);
    copyFinished();
    for (const auto& [path, font] : fonts) {
      if (!add(path, font)) continue;
      fs::remove(_package / path);
      fs::create_symlink(font, _package / path);
    }
    Artist artist(_package);
    const size_t drawn = drawChanged(artist, collectPictures());
    // The letters' picture is written with their list, and would be swept away below if it weren't noted.
    add("Fonts/font_visitor.png", _version);
    if (add("Fonts/font_visitor.fnt", _version + _artVersions.at("effects")))
      writeBitmapFont(_package / "Fonts/font_visitor.fnt");
    const size_t recorded = recordChanged(readSounds(_content));
    // Files that no recipe makes are removed, also those that a failed run has left.
    for (const std::string& name : finished) {
      for (const fs::path& file : filesBelow(_package / name)) {
        if (!_new.count(file.lexically_relative(_package))) fs::remove(file);
      }
    }
    writeRecipes(_list, _new);
    printf("%zu files in the package; now %zu pictures drawn, %zu sounds recorded\n", _new.size(), drawn,
           recorded);
  }

 private:
  // Notes how a file is made; true when it has to be made now.
  bool add(const std::string& path, const std::string& recipe) {
    if (!_new.emplace(path, recipe).second) return false;
    const auto known = _old.find(path);
    if (known != _old.end() && known->second == recipe) return false;
    fs::create_directories((_package / path).parent_path());
    return true;
  }

  void copyFinished() {
    for (const std::string& name : finished) {
      for (const fs::path& file : filesBelow(_content / name)) {
        const std::string path = fs::relative(file, _content).string();
        const auto time = fs::last_write_time(file).time_since_epoch().count();
        if (!add(path, "file " + std::to_string(fs::file_size(file)) + " " + std::to_string(time))) continue;
        fs::remove(_package / path);
        fs::copy_file(file, _package / path);
      }
    }
  }

  std::vector<fs::path> textFiles(const char* folder) const {
    std::vector<fs::path> files = filesBelow(_content / folder);
    std::erase_if(files, [](const fs::path& file) { return file.extension() != ".txt"; });
    return files;
  }

  std::vector<Drawing> collectPictures() {
    std::vector<Drawing> drawings;
    std::map<std::string, fs::path> describedIn;
    for (const fs::path& file : textFiles("pictures")) {
      std::vector<Picture> pictures;
      readDescriptions(file, pictures);
      for (const Picture& picture : pictures) {
        const auto [first, isNew] = describedIn.emplace(picture.path, file);
        if (!isNew)
          fprintf(stderr, "warning: %s is in %s and again in %s; the first one holds\n", picture.path.c_str(),
                  first->second.filename().c_str(), file.filename().c_str());
        else if (isPainted(picture))
          drawings.push_back(paintedDrawing(picture, _artVersions));
        else
          drawings.push_back({picture.path,
                              picture.recipe() + (hasIcon(picture) ? " " + _artVersions.at("icons") : ""),
                              [picture](Artist& artist) { return artist.draw(picture); }});
      }
    }
    for (const Comic& comic : readComics(textFiles("stories"))) addComicDrawings(comic, drawings);
    return drawings;
  }

  // A picture is drawn after those that it places, and again whenever one of them changes. Gives the number
  // of pictures that had to be drawn.
  size_t drawChanged(Artist& artist, std::vector<Drawing> waiting) {
    size_t count = 0;
    while (!waiting.empty()) {
      std::vector<Drawing> now, later;
      const Recipes ready = _new;
      for (Drawing& drawing : waiting) {
        const std::optional<std::string> recipe = wholeRecipe(drawing, ready);
        if (!recipe)
          later.push_back(std::move(drawing));
        else if (add(drawing.path, *recipe))
          now.push_back(std::move(drawing));
      }
      if (later.size() == waiting.size())
        throw std::runtime_error(later[0].path + " places a picture that nobody makes: " + later[0].recipe);
      drawAll(artist, now);
      count += now.size();
      waiting = std::move(later);
    }
    return count;
  }

  // None while a picture that the drawing places isn't ready.
  std::optional<std::string> wholeRecipe(const Drawing& drawing, const Recipes& ready) const {
    std::string recipe = drawing.recipe + " " + _version;
    for (const std::string& word : split(drawing.recipe, ' ')) {
      if (!isPlacedPicture(word)) continue;
      const auto placed = ready.find(word);
      if (placed == ready.end()) return std::nullopt;
      recipe += " " + std::to_string(std::hash<std::string>()(placed->second));
    }
    return recipe;
  }

  void drawAll(Artist& artist, const std::vector<Drawing>& pictures) const {
    makeAll(pictures, [&](const Drawing& picture) {
      if (!picture.draw(artist).save(_package / picture.path)) throw std::runtime_error(IMG_GetError());
    });
  }

  size_t recordChanged(std::vector<Sound> sounds) {
    std::erase_if(sounds, [this](const Sound& sound) {
      return !add(sound.path, _soundVersion + " " + std::to_string(std::hash<std::string>()(sound.recipe)));
    });
    makeAll(sounds, [this](const Sound& sound) { record(sound, _package / sound.path); });
    return sounds.size();
  }

  // On all cores. Each that fails is named before this fails too.
  template <class Thing, class Function>
  static void makeAll(const std::vector<Thing>& things, const Function& make) {
    std::atomic<size_t> next = 0, failed = 0;
    const auto work = [&] {
      for (size_t mine; (mine = next++) < things.size();) {
        try {
          make(things[mine]);
        } catch (const std::exception& error) {
          fprintf(stderr, "%s: %s\n", things[mine].path.c_str(), error.what());
          ++failed;
        }
      }
    };
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
      threads.emplace_back(work);
    for (std::thread& thread : threads) thread.join();
    if (failed > 0) throw std::runtime_error(std::to_string(failed) + " files can't be made");
  }

  fs::path _content;
  fs::path _package;
  fs::path _list;
  std::string _version;
  std::string _soundVersion;
  std::map<std::string, std::string> _artVersions;
  Recipes _old;
  Recipes _new;
};

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3 && argc != 4) {
    fprintf(stderr, "usage: package_maker CONTENT_FOLDER PACKAGE_FOLDER [PART_OF_PATHS]\n");
    return 2;
  }
  try {
    IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    PackageMaker maker(argv[1], argv[2]);
    argc == 4 ? maker.sketch(argv[3]) : maker.run();
  } catch (const std::exception& error) {
    fprintf(stderr, "%s\n", error.what());
    return 1;
  }
  return 0;
}
