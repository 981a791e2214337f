#pragma once

#include <QFont>
#include <QString>

namespace rt {

struct TextFormat;

/// The one table from the font names that layouts use ("黑体", "Heiti SC", "Arial", "Verdana",
/// "Courier New" …) to the faces that are really there. Unknown names and faces that are missing
/// give the standard face, with a warning the first time. Chinese characters come from the Chinese
/// face whatever the name says.
namespace fonts {

/// Loads one font file under a name of the app's own. Throws Error when the bytes are none.
void load(const QString& name, const QByteArray& file);
/// Gives a face a name of the app's own.
void registerName(const QString& name, const QString& face);
bool isRegistered(const QString& name);

QFont fontFor(const TextFormat& format);

}  // namespace fonts

}  // namespace rt
