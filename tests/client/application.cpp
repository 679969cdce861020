// Every test of this program has the application object. Without a display the window runs all the
// same, but for its pixels.
#include <QGuiApplication>
#include <gtest/gtest.h>

namespace {
struct Application : testing::Environment {
    void SetUp() override {
        if (qEnvironmentVariableIsEmpty("DISPLAY")) {
            qputenv("QT_QPA_PLATFORM", "offscreen");
            qputenv("QSG_RHI_BACKEND", "null");
        }
        static int count = 1;
        static char name[] = "test_client", *arguments[] = {name, nullptr};
        application = std::make_unique<QGuiApplication>(count, arguments);
    }
    void TearDown() override { application.reset(); }
    std::unique_ptr<QGuiApplication> application;
};
const auto* const made = testing::AddGlobalTestEnvironment(new Application);
}
