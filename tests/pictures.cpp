// The tool that draws the sheets, tried on small ones.
#include <gtest/gtest.h>
#include <zstd.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

namespace {

// Each test hands a small SVG to a Sheet, whose constructor writes it to a temporary folder beside
// this emoji list and a list of people, runs the tool through the shell and reads back its
// results. The index says where each sprite's compressed pixels lie in the second file; unpacked,
// they are kept by sprite name. The folder is gone when the constructor ends, so the tests look
// only at the sprites and at what the tool wrote to its error output.
const char* const emojiFile = R"({
	"icons": {
		"dot": {
			"body": "<rect id=\"a\" width=\"16\" height=\"32\" fill=\"red\"/>"
		}
	},
	"aliases": {
		"turned": {
			"parent": "dot",
			"hFlip": true
		}
	}
})";

// w and h count the bitmap's pixels with a border of one on each side, while width and height are
// those of the frame, if the group names one, or else of the bitmap without its border.
struct Sprite {
    size_t offset, bytes;
    int w, h;
    float left, top, width, height;
    std::string name, pixels;
    std::map<std::string, std::pair<float, float>> points; // from its centre

    std::vector<int> at(int x, int y) const {
        // Four bytes a pixel, row after row. They go through uint8_t because a plain char may be
        // signed, which would make 0xa0 negative. x and y must lie inside the bitmap.
        auto first = pixels.begin() + 4 * (y * w + x);
        return {uint8_t(first[0]), uint8_t(first[1]), uint8_t(first[2]), uint8_t(first[3])};
    }
};

struct Sheet {
    std::map<std::string, Sprite> sprites;
    std::string fault;

    explicit Sheet(const std::string& svg) {
        auto folder = std::filesystem::path(testing::TempDir()) / ("pictures-" + std::to_string(getpid()));
        std::filesystem::create_directory(folder);
        // A temporary stream closes at the end of its statement, so the files are complete before
        // the tool starts.
        std::ofstream(folder / "sheet.svg") << svg;
        std::ofstream(folder / "emoji.json") << emojiFile;
        std::ofstream(folder / "people.txt") << "boy hair=#708090\n";
        auto call = "cd '" + folder.string() +
                    "' && '" PICTURES "' --emoji emoji.json --people people.txt --name eye --out out/eye sheet.svg 2>fault";
        bool done = std::system(call.c_str()) == 0;
        fault = read(folder / "fault");
        // Success has to be silent and failure has to give a reason, so the tests of faults also
        // check that the tool fails.
        EXPECT_EQ(done, fault.empty()) << fault;
        auto packed = read(folder / "out/eye.pixels");
        std::ifstream index(folder / "out/eye.index");
        for (Sprite s; next(index, s);) {
            s.pixels.resize(size_t(s.w) * s.h * 4);
            // On damaged data zstd returns an error code, which does not equal the expected size
            // either.
            EXPECT_EQ(ZSTD_decompress(s.pixels.data(), s.pixels.size(), &packed[s.offset], s.bytes), s.pixels.size());
            sprites[s.name] = s;
        }
        std::filesystem::remove_all(folder);
    }

    static bool next(std::istream& index, Sprite& s) {
        std::string line;
        if (!std::getline(index, line)) return false;
        // The name ends at the first tab because it may hold blanks, as "Eye 1/lid" does; the rest
        // is split at any blank.
        s = {}, s.name = line.substr(0, line.find('\t'));
        std::istringstream words(line.substr(line.find('\t')));
        size_t points = 0;
        words >> s.offset >> s.bytes >> s.w >> s.h >> s.left >> s.top >> s.width >> s.height >> points;
        for (std::string point; points > 0 && words >> point; points--) words >> s.points[point].first >> s.points[point].second;
        return true;
    }
    static std::string read(const std::filesystem::path& file) {
        std::ostringstream text;
        // A file that isn't there gives an empty text, as after a failed run.
        text << std::ifstream(file).rdbuf();
        return text.str();
    }
};

std::string svg(const std::string& content) {
    return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 400 400'>" + content + "</svg>";
}

} // namespace

TEST(Pictures, ShadowIsWhole) {
    Sheet sheet(svg("<filter id='soft' x='-5' y='-5' width='11' height='11'><feGaussianBlur stdDeviation='40'/></filter>"
                    "<g id='shadow'><rect x='10' y='10' width='50' height='50' filter='url(#soft)'/></g>"));
    auto& shadow = sheet.sprites["eye/shadow"];
    EXPECT_GT(shadow.width, 200);
    EXPECT_EQ(shadow.w, shadow.width + 2);
    // Row 0 is the border, so row 1 is the first of the drawing. The blur must have faded out
    // there, although it reaches far beyond the view box.
    for (int x = 0; x < shadow.w; ++x) EXPECT_LE(shadow.at(x, 1)[3], 1);
}

TEST(Pictures, FrameIsKeptAndEdgesHaveTheirColour) {
    Sheet sheet(svg("<g id='lid' data-name='Eye 1/lid' data-frame='100 100 60 80'>"
                    "<rect x='110' y='90' width='20' height='30' fill='#40a0ff'/></g>"));
    auto& lid = sheet.sprites["Eye 1/lid"];
    // The rectangle starts at 110, 90 and the frame at 100, 100, which makes 10 and -10; the
    // border takes off one more each.
    EXPECT_EQ((std::vector{lid.left, lid.top, lid.width, lid.height}), (std::vector{9.0f, -11.0f, 60.0f, 80.0f}));
    EXPECT_EQ(lid.at(1, 1), (std::vector{0x40, 0xa0, 0xff, 255}));
    // The border is transparent but keeps the neighbour's colour, so that smoothing at the edge
    // mixes in no black.
    EXPECT_EQ(lid.at(0, 5), (std::vector{0x40, 0xa0, 0xff, 0}));
}

TEST(Pictures, VariantsAndEmoji) {
    Sheet sheet("<?variant boy skin=#102030?><?variant girl skin=#405060?>" +
                svg("<g id='face'><path id='a' d='M0 0h64v64h-64z' fill='$skin'/>"
                    "<use href='emoji:turned' width='64' height='64'/></g>"
                    "<g id='bow' data-only='girl'><use href='#a'/></g>"));
    EXPECT_EQ(sheet.sprites.size(), 3u);
    EXPECT_EQ(sheet.sprites["eye/boy/face"].at(10, 10), (std::vector{0x10, 0x20, 0x30, 255}));
    // The dot fills the left half of its box, and its flipped alias the right one: red here, skin
    // at 10, 10.
    EXPECT_EQ(sheet.sprites["eye/girl/face"].at(50, 50), (std::vector{255, 0, 0, 255}));
    EXPECT_EQ(sheet.sprites["eye/girl/bow"].at(50, 50), (std::vector{0x40, 0x50, 0x60, 255}));
}

TEST(Pictures, PeopleLendTheirColoursAndPlacesHaveNames) {
    Sheet sheet("<?variant boy size=1?>" + svg("<g id='arm' data-frame='0 0 100 200'><rect width='50' height='50' fill='$hair'/>"
                                               "<circle data-point='tip' cx='70' cy='40' r='3'/></g>"));
    auto& arm = sheet.sprites["eye/boy/arm"];
    EXPECT_EQ(arm.at(20, 20), (std::vector{0x70, 0x80, 0x90, 255}));
    // From the frame's centre at 50, 100, with y upwards: 70 - 50 = 20 and 100 - 40 = 60.
    EXPECT_EQ(arm.points["tip"], (std::pair{20.0f, 60.0f}));
    EXPECT_LT(arm.w, 60) << "the mark itself is not drawn";
}

TEST(Pictures, FaultsNameTheGroup) {
    const std::pair<std::string, std::string> cases[] = {
        {svg("<g id='cup'><use href='emoji:cup'/></g>"), "sheet.svg, group cup: there is no emoji \"cup\""},
        {svg("<g id='empty'/>"), "group empty: nothing is to be seen"},
        {svg("<g id='a'><circle r='9'/></g><g id='a'><circle r='9'/></g>"), "group a: a second sprite is named eye/a"},
        {"<?variant boy skin=red?>" + svg("<g id='a' fill='$hat'/>"), "boy has nothing for $hat"},
        {"<svg><g></svg>", "tags mismatch"},
    };
    for (auto& [text, fault] : cases) {
        EXPECT_PRED2([](auto& all, auto& part) { return all.find(part) != all.npos; }, Sheet(text).fault, fault);
    }
}
