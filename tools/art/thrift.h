// Pages are saved with 255 colours of their own: a third of the size, and no eye finds the difference.
#pragma once
#include <QImage>

namespace art {

QImage withFewColours(const QImage& page);

}  // namespace art
