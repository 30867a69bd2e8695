#include "platform/device_facts.h"

#include "platform/device_power.h"
#include "platform/phone.h"

namespace gridlane {
namespace {

using Connection = DeviceFacts::ConnectionType;

/// Changes the phone's facts, and restores them after each test.
class DeviceFactsTest : public testing::Test {
protected:
    Phone m_before = Phone::Current();
    Phone& m_phone = Phone::Current();
    void TearDown() override { m_phone = m_before; }
};

TEST(DevicePower, FollowsHardwareAndTables) {
    DevicePowerTables tables{{{}, {}, {"Fast One"}}, {{"Flint 4"}, {}, {"ember", "Flint 4"}, {"Ember 7"}}};
    struct Case {
        DeviceHardware device;
        int index;
    };
    for (const Case& c :
         {Case{{"X", "Y", "Z", 8, 4096}, 2}, Case{{"X", "Y", "Z", 2, 3072}, 1}, Case{{"X", "Y", "Z", 1, 4096}, 0},
          Case{{"X", "Y", "Z", 8, 1024}, 0}, Case{{"Amazon", "Y", "Ember 730", 8, 4096}, 1},
          Case{{"Amazon", "Fast One", "Z", 1, 1}, 2}, Case{{"X", "Y", "EMBER 5", 1, 1}, 2},
          Case{{"X", "Y", "Ember 730", 1, 1}, 3}, Case{{"X", "fast one", "Flint 400", 1, 1}, 2}}) {
        EXPECT_EQ(tables.IndexOf(c.device), c.index) << c.device.gpu << c.device.model;
    }
}

TEST_F(DeviceFactsTest, ReadsTheFirstNumberAsVersion) {
    for (auto [text, version] :
         {std::pair("Android OS 8.1.0 / API-27 (x)", 8.1f), std::pair("Android OS 10 / API-29 (Q.190910.002)", 10.f),
          std::pair("Android OS 4.4.2", 4.4f), std::pair("Android", 0.f)}) {
        EXPECT_EQ(DeviceFacts::ReadOSVersion(text), version) << text;
    }
}

TEST_F(DeviceFactsTest, KnowsItsConnection) {
    struct Case {
        bool connected;
        int type, subtype;
        Connection connection;
    };
    for (const Case& c : {Case{false, 1, 0, Connection::None}, Case{true, 1, 0, Connection::Wifi},
                          Case{true, 0, 13, Connection::Mobile4G}, Case{true, 0, 1, Connection::Mobile2G},
                          Case{true, 0, 20, Connection::Unknown}, Case{true, 0, 0, Connection::Unknown},
                          Case{true, 9, 1, Connection::Unknown}}) {
        m_phone.isConnected = c.connected;
        m_phone.networkType = c.type;
        m_phone.networkSubtype = c.subtype;
        EXPECT_EQ(DeviceFacts::GetConnectionType(), c.connection) << c.type << " " << c.subtype;
        EXPECT_EQ(DeviceFacts::IsInternetAvailable(), c.connected);
    }
}

TEST_F(DeviceFactsTest, TakesArgumentsFromTheLaunchOrTheCommandLine) {
    EXPECT_THAT(DeviceFacts::GetCommandLineArgs().at(0), testing::HasSubstr("tests"));
    m_phone.launchArguments = "-reset,-language de";
    EXPECT_EQ(DeviceFacts::GetCommandLineArgs(), (std::vector<std::string>{"-reset", "-language", "de"}));
}

TEST_F(DeviceFactsTest, MeasuresThisMachine) {
    EXPECT_GT(DeviceFacts::GetTotalMemAvailable(), DeviceFacts::GetTotalMemFree());
    EXPECT_GT(DeviceFacts::GetTotalMemFree(), DeviceFacts::GetProcessMemUsed());
    EXPECT_GT(DeviceFacts::GetProcessMemUsed(), 1'000'000);
    EXPECT_GE(DeviceFacts::GetTotalStorageBytes(), DeviceFacts::GetFreeStorageBytes());
    EXPECT_GT(DeviceFacts::GetFreeStorageBytes(), 0);
    DeviceFacts::ReadDeviceFacts();
    DeviceFacts::LogSystemSpecs();
    DeviceFacts::LogStorage();
    EXPECT_FALSE(DeviceFacts::g_sGPU.empty());
    EXPECT_EQ(DeviceFacts::g_fOSVersion, 13);
}

}  // namespace
}  // namespace gridlane
