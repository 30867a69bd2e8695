// The lab's scenes "GZip" and "Coefficients": small computations on texts and tables, each done once when it starts.
#include "cards/card_list.h"
#include "cards/tables/card_manufacturer_list.h"
#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "foundation/maths/curve_utils.h"
#include "foundation/sheets/sheet.h"
#include "foundation/text/parse.h"
#include "platform/data_folder.h"
#include "spare/foundation/gzip.h"

namespace gridlane {

namespace {

// Packs a text and unpacks it again. The label reads "Hello World" if both directions agree.
class TestGZip : public Component {
    DESCRIBE(TestGZip, Component, m_output)
protected:
    void OnFirstFrame() override { m_output->SetText(GunZip(GZip("Hello World"))); }

private:
    Ref<Label> m_output;
};
DESCRIBED(TestGZip)

/// Fits a straight line to each of some columns of a table, as a function of another column.
class TestCoefficientResult : public Component {
    DESCRIBE(TestCoefficientResult, Component, m_data, m_baseField, m_fittedFields, m_output)
protected:
    void OnFirstFrame() override {
        const Sheet sheet = Sheet::FromFile(Assets::Root() / m_data);
        const std::vector<float> base = Column(sheet, m_baseField);
        std::string text;
        for (int field : m_fittedFields) {
            // Each fit pairs the two columns row by row. A fit without a value throws here, so the
            // label is set only when all the fields have been fitted.
            auto [intercept, slope, error] = CurveUtils::LeastSquaresFit(base, Column(sheet, field)).value();
            // The plus in the slope's format always writes its sign, which serves as the operator:
            // intercept 2 and slope 0.5 give "2 +0.5 ×", slope -0.5 gives "2 -0.5 ×".
            text += fmt::format("<b>{}</b> = {:.4g} {:+.4g} × {}, standard error {:.3g}\n", sheet.Headers()[field],
                                intercept, slope, sheet.Headers()[m_baseField], error);
        }
        m_output->SetText(text);
    }

private:
    static std::vector<float> Column(const Sheet& sheet, int field) {
        // Fields count from 0, so 25 headers allow 0 to 24. ssize is signed, which keeps the
        // comparison with an int right.
        if (field < 0 || field >= std::ssize(sheet.Headers())) {
            throw std::out_of_range(fmt::format("{} has no field {}", sheet.Name(), field));
        }
        std::vector<float> values;
        for (size_t row = 0; row < sheet.NumRows(); ++row) {
            // A cell that is no number throws instead of being skipped, since a missing value
            // would shift the later ones against the base column.
            values.push_back(Parse<float>(sheet.Row(row)[field]).value());
        }
        return values;
    }

    std::string m_data;  // a file of data/
    // These are positions in the header row, so they must be adapted when m_data names a table
    // with other columns.
    int m_baseField = 5;
    std::vector<int> m_fittedFields{18, 19, 21, 23, 24};
    Ref<Label> m_output;
};
DESCRIBED(TestCoefficientResult)

/// Writes which identifier belongs to which car, for those who read the ranking tables.
class TestRankingNameGUID : public Component {
    DESCRIBE(TestRankingNameGUID, Component)
protected:
    void OnFirstFrame() override {
        // Collected first, so that each car finds its maker by one lookup instead of a search
        // through the list.
        std::unordered_map<GUID, std::string> makers;
        for (const CardManufacturerData* maker : Game::CardManufacturerList()->CardManufacturersWithModels()) {
            makers.emplace(maker->Guid(), maker->Name());
        }
        std::string table = "Name, GUID\n";
        const CardDataList& cars = Game::CardList()->AllCards();
        for (const CardData* car : cars) {
            // A car whose maker isn't among those with models gets no line.
            if (auto maker = makers.find(car->ManufacturerGuid()); maker != makers.end()) {
                // The last car of the list gets no newline. With no cars the loop doesn't run, so
                // back() isn't called on an empty list.
                table += fmt::format("{} {} ({}), {}{}", maker->second, car->Model(), car->Year(),
                                     car->Guid().ToString(), car == cars.back() ? "" : "\n");
            }
        }
        const std::filesystem::path folder = DataFolder::Path() / "Data/StatCoefficients/BatchOutput/Coefficients";
        // Creates the missing parents as well, and accepts a folder that is already there. It has
        // to exist before the file is written.
        std::filesystem::create_directories(folder);
        File::Write(folder / "CarRankingMapping.csv", table);
        Log::Info("Written: " + (folder / "CarRankingMapping.csv").string());
    }
};
DESCRIBED(TestRankingNameGUID)

}  // namespace

}  // namespace gridlane
