/*
 * Refuses assets that come with archive data before the base loader starts.
 */
#include "clientlib/preloading/BinaryWorker.h"

#include "runtime/base/Error.h"

void BinaryWorker::load(const rt::Asset::Ptr& asset) {
    if (asset->zipBinaryData) throw rt::Error("no \"" + asset->fileType + "\" files from archives");
    AssetLoader::load(asset);
}
