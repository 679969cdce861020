#pragma once
#include "../Usage.h"
#include <QQuickWindow>
#include <chrono>
#include <cstdio>
#include <mutex>

// Qt does all its work, and no graphics processor answers. It must not wait 5 ms before each picture, as it does where
// no display sets the pace.
inline void DrawWithoutDisplay() {
    if (qEnvironmentVariableIsEmpty("DISPLAY")) {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("QSG_RHI_BACKEND", "null");
        qputenv("QT_QPA_UPDATE_IDLE_TIME", "0");
    }
}

// What the pictures of a window cost the thread that draws them, and how many came in a second. Without a display no
// graphics processor answers: then that is all that the program itself does for a picture, and 60 a second can be asked
// of it. On a display without a graphics processor most of it is the rasteriser's, which says nothing about the game.
class Drawn {
public:
    explicit Drawn(QQuickWindow& window) {
        QObject::connect(
            &window, &QQuickWindow::beforeFrameBegin, &window, [this] { _before = WorkedSeconds(); },
            Qt::DirectConnection);
        QObject::connect(
            &window, &QQuickWindow::afterFrameEnd, &window,
            [this] {
                const std::scoped_lock hold(_lock);
                _took.push_back((WorkedSeconds() - _before) * 1e3);
                _ends.push_back(std::chrono::steady_clock::now());
            },
            Qt::DirectConnection);
    }
    // Drops the first ones, and says how it was. False: fewer than 60 a second, where that can be judged.
    bool Tell(std::size_t first) {
        const std::scoped_lock hold(_lock);
        const bool judged = qEnvironmentVariableIsEmpty("DISPLAY");
        if (_ends.size() <= first + 1) {
            std::printf("no pictures\n");
            return false;
        }
        const double seconds = std::chrono::duration<double>(_ends.back() - _ends[first]).count();
        const double rate = static_cast<double>(_ends.size() - first - 1) / seconds;
        _took.erase(_took.begin(), _took.begin() + static_cast<std::ptrdiff_t>(first));
        std::printf("%.1f pictures a second%s; drawing alone took %.2f ms of its thread, 99 %% at most %.2f\n", rate,
            judged ? ", target 60, without a graphics processor's part" : " with a rasteriser in software, not judged",
            Part(_took, 0.5), Part(_took, 0.99));
        return !judged || rate > 59;
    }

private:
    double _before = 0;
    std::mutex _lock;
    std::vector<double> _took;
    std::vector<std::chrono::steady_clock::time_point> _ends;
};
