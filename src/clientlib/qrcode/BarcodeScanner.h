#pragma once

#include <QImage>
#include <QStringList>

#include <memory>

/// Reads the QR codes and bar codes in pictures.
class BarcodeScanner {
public:
    BarcodeScanner();
    ~BarcodeScanner();

    /// The texts of all codes; none for an empty picture. Throws rt::Error when the decoder fails.
    QStringList scan(const QImage& picture);

private:
    struct Decoder;
    std::unique_ptr<Decoder> _decoder;
};
