#pragma once

namespace rt {

/// Hands the memory that has been freed back to the system. The allocator would keep it, and a
/// tablet ends the apps that hold the most.
void trimHeap();
/// From now on large blocks go back as soon as they are freed. Pictures are such blocks, and each
/// passes through several on its way to a texture.
void returnLargeBlocksAtOnce();

}  // namespace rt
