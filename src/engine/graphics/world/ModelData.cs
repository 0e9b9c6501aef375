namespace Engine;

/// <summary>A model as its file tells it: parts that follow bones, and clips that move them.</summary>
public sealed class ModelData
{
    public string Name { get; init; } = "";
    public required ModelPart[] Parts { get; init; }

    /// <summary>All nodes of the file, also those of models without a skin: clips move them, and things are hung on them.</summary>
    public required SkeletonData Skeleton { get; init; }
    public ClipData[] Clips { get; init; } = [];
}

/// <param name="Bone">The bone that a rigid part follows; a skinned part follows the bones of its skin.</param>
/// <param name="Materials">By the material number of the mesh's parts.</param>
public sealed record ModelPart(string Name, Mesh Mesh, Material[] Materials, int Bone, SkinData? Skin);
