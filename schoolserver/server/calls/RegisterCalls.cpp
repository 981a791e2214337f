/*
 * Registers pupils by means of a code in a picture and sets their name, password and character.
 * The order matters: registerToken gives out a cookie, registerCodeImage stores a code under it
 * and draws it, and registerPupil or registerByGuest checks what was typed against that code. Both
 * end in registerOnce and differ in the record that they fill in, a new one or the guest's own.
 * initAvatar needs no code and leaves the password alone.
 */
#include "schoolserver/server/calls/RegisterCalls.h"

#include "schoolserver/server/calls/AccountCalls.h"

#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <QRandomGenerator>
#include <QRegularExpression>

namespace school {

namespace {

const int codeLength = 4;
// Must match the number of rows in chooseCharacter, as checkFields lets through types up to this
// one.
const int characters = 5;
const int minPasswordLength = 5;
const QSize codePictureSize(120, 44);

QString newCode() {
    static const QString letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    QString code;
    while (code.size() < codeLength)
        code += letters[QRandomGenerator::system()->bounded(int(letters.size()))];
    return code;
}

QByteArray drawCode(const QString& code) {
    QImage image(codePictureSize, QImage::Format_RGB32);
    image.fill(0xFFF9EC);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    QFont font("Quicksand");
    font.setBold(true);
    font.setPixelSize(30);
    painter.setFont(font);
    painter.setPen(QColor(0x3D3560));
    // Each letter gets an equal strip: 120 / 4 = 30 pixels, with the middles at 15, 45, 75 and
    // 105.
    const int step = image.width() / codeLength;
    for (int i = 0; i < codeLength; ++i) {
        painter.save();
        painter.translate(step * i + step / 2, image.height() / 2);
        // From -20 to 20 degrees, as the upper bound is excluded. The origin was moved to the
        // middle of the strip, so the letter turns about its own centre; restore undoes this
        // before the next one.
        painter.rotate(QRandomGenerator::global()->bounded(-20, 21));
        painter.drawText(QRect(-step / 2, -22, step, 44), Qt::AlignCenter, code.mid(i, 1));
        painter.restore();
    }
    // Painting must have ended before the image is saved.
    painter.end();
    QBuffer png;
    png.open(QIODevice::WriteOnly);
    image.save(&png, "PNG");
    return png.data();
}

/// The visitor's registration, when the code in the picture was typed off right.
Registration* registrationOf(const Call& call) {
    const auto found = call.school.registrations.find(call.cookie);
    if (found == call.school.registrations.end()) return nullptr;
    // Upper and lower case are the same here. A right code is not used up, which lets a repeated
    // request through to the account it made.
    const QString typed = call.text("image_token");
    const bool isRight = found->second.code.compare(typed, Qt::CaseInsensitive) == 0;
    return isRight ? &found->second : nullptr;
}

// `type` counts from 1 and picks row type - 1, so it must have passed checkFields first.
void chooseCharacter(Pupil& pupil, int type) {
    static const int colors[][2] = {{0x8FD6F5, 0x4FB3E3},
                                    {0xFF8A73, 0xE9604C},
                                    {0xA98BE0, 0x7E5FC0},
                                    {0xA8E6D4, 0x58A95A},
                                    {0xFFCF56, 0xF0A92E}};
    pupil.type = type;
    pupil.mainColor = colors[type - 1][0];
    pupil.bodyColor = colors[type - 1][1];
}

/// Nothing when all fields are as they must be.
std::optional<Answer> checkFields(const Call& call) {
    const int type = call.number("avatar_type");
    if (!isGoodName(call.text("name"))) return Answer::refusal("invalid name");
    if (type < 1 || type > characters) return Answer::refusal("invalid avatar type");
    return {};
}

Answer account(const QString& passportId) {
    return rt::Value::object({{"passport_id", passportId}});
}

/// `newPupil` gives the record to fill in. A repeated request fills in the account that it already
/// made: the pupil may have typed another password since, and would be shown that one.
template <class NewPupil>
Answer registerOnce(const Call& call, const NewPupil& newPupil) {
    // All checks come before newPupil is called, so a refused request enrols nobody.
    Registration* registration = registrationOf(call);
    if (!registration) return Answer::refusal("invalid image token");
    if (call.text("password").size() < minPasswordLength)
        return Answer::refusal("invalid password");
    if (const auto refusal = checkFields(call)) return *refusal;

    Pupil* known = call.school.pupil(registration->passportId);
    Pupil& pupil = known ? *known : newPupil();
    pupil.name = call.text("name");
    pupil.passwordHash = call.school.hashPassword(call.text("password"));
    pupil.state = Pupil::guideFinished;
    chooseCharacter(pupil, call.number("avatar_type"));
    // Ties the registration to the account, so that the next request with this code finds it as
    // `known`.
    registration->passportId = pupil.passportId;
    return account(pupil.passportId);
}

}  // namespace

// Takes Chinese characters, Latin letters and digits, at least one of them, and no spaces or
// punctuation. A reserved word counts anywhere in the name and in any case, so "MyAdmin1" is
// refused.
bool isGoodName(const QString& name) {
    static const QRegularExpression allowed("^[\\x{4E00}-\\x{9FA5}A-Za-z0-9]+$");
    static const QStringList reserved{"老师", "管理员", "admin", "vantu"};
    const bool isReserved = std::ranges::any_of(
        reserved, [&](const QString& word) { return name.contains(word, Qt::CaseInsensitive); });
    return allowed.match(name).hasMatch() && !isReserved;
}

Answer registerToken(const Call&) {
    Answer answer(success);
    answer.cookie = newToken();
    return answer;
}

Answer registerCodeImage(const Call& call) {
    Answer answer(success);
    const QString code = newCode();
    // Replaces the whole registration, including the passport id. After a new picture the old code
    // no longer works, and the next registration does not go back to the earlier account.
    call.school.registrations[call.cookie] = {code, {}};
    answer.png = drawCode(code);
    return answer;
}

Answer registerPupil(const Call& call) {
    return registerOnce(call, [&]() -> Pupil& { return call.school.enrol(); });
}

Answer verifyName(const Call& call) {
    return rt::Value::object({{"validated", isGoodName(call.text("name"))}});
}

// The guest's own record is filled in, so what she did so far stays with her, unless this
// registration already led to an account.
Answer registerByGuest(const Call& call, Pupil& pupil) {
    return registerOnce(call, [&]() -> Pupil& { return pupil; });
}

Answer initAvatar(const Call& call, Pupil& pupil) {
    if (const auto refusal = checkFields(call)) return *refusal;
    pupil.name = call.text("name");
    chooseCharacter(pupil, call.number("avatar_type"));
    return avatar(call, pupil);
}

}  // namespace school
