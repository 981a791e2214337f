#pragma once

#include "runtime/facade/Facade.h"

/// Asks the server what the text of a QR code (the body) means, and acts on it.
class CheckQrCodeOperateCmd : public rt::AsyncCommand {
public:
    static inline const QString TYPE_LIBRARY_BOOK = "library_book";
    static inline const QString KEY_BOOK_IDS = "book_ids";
    static inline const QString MSG_PARSE_QRCODE_ERROR = "解析二维码出错了！";
    static inline const QString MSG_PARSE_QRCODE_INVALID = "Vantu无法识别该二维码哟~";
    static inline const QString MSG_NO_BOOKS = "没有找到对应图书！";

    void execute(const rt::Notification& notification) override;

private:
    void ask(const QString& code, const QString& type);
    void actOn(const rt::Value& answer);

    rt::Lifetime _life;
};
