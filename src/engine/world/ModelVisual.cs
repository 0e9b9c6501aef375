using System.Numerics;

namespace Engine;

/// <summary>Shows a model. One with a skeleton takes the pose of the animator on its object or above it.</summary>
public sealed class ModelVisual : Visual
{
    private Shown[] shown = [];
    private BonePose[] pose = [];
    private Matrix4x4[] places = [];
    private Bounds bounds;
    private bool isMoved;
    private int posedIn = -1;

    [Stored]
    public ModelData? Model
    {
        get;
        set
        {
            field = value;
            Prepare();
        }
    }

    /// <summary>Where a bone is in the world now; false when the model has none of that name.</summary>
    public bool TryGetBone(string name, out Matrix4x4 place)
    {
        var bone = Model?.Skeleton.IndexOf(name) ?? -1;
        if (bone >= 0)
            Pose();
        place = bone >= 0 ? places[bone] * Owner.ToWorld : Owner.ToWorld;
        return bone >= 0;
    }

    internal override (Vector3 Center, float Radius) Reach => Around(bounds, Owner.ToWorld);

    internal override void AddTo(DrawList scene)
    {
        // Out of sight it keeps its last pose: only its shadow may still be seen.
        if (IsSeen)
            Pose();
        foreach (var (mesh, bone, skin, bones, firstMaterial) in shown)
        {
            var place = skin is null ? places[bone] * Owner.ToWorld : Owner.ToWorld;
            for (var part = 0; part < mesh.Parts.Length; part++)
                Add(scene, mesh, part, firstMaterial + mesh.Parts[part].Material, place).Bones = bones;
        }
    }

    private void Prepare()
    {
        (shown, pose, places, bounds) = ([], [], [], default);
        if (Model is null)
            return;

        var first = 0;
        shown = new Shown[Model.Parts.Length];
        for (var i = 0; i < shown.Length; i++)
        {
            var part = Model.Parts[i];
            shown[i] = new Shown(part.Mesh, part.Bone, part.Skin, part.Skin is null ? null : new Matrix4x4[part.Skin.Bones.Length], first);
            first += part.Materials.Length;
        }
        Share([.. Model.Parts.SelectMany(static part => part.Materials)]);
        pose = new BonePose[Model.Skeleton.Bones.Length];
        places = new Matrix4x4[pose.Length];
        isMoved = Model.Clips.Length > 0 || Array.Exists(Model.Parts, static part => part.Skin is not null);
        posedIn = -1;
        Rest();
        bounds = FindBounds();
    }

    private void Pose()
    {
        if (!isMoved || posedIn == Clock.Frame)
            return;

        posedIn = Clock.Frame;
        var animator = Owner.GetAbove<Animator>();
        if (!animator.Exists() || !animator.IsReady)
            return;

        animator.Pose(Model!.Skeleton, pose);
        Place();
    }

    private void Rest()
    {
        Model!.Skeleton.Rest(pose);
        Place();
    }

    private void Place()
    {
        Model!.Skeleton.Place(pose, places);
        foreach (var part in shown)
            part.Skin?.Pull(places, part.Bones);
    }

    private Bounds FindBounds()
    {
        var (min, max) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        foreach (var part in shown)
        {
            var (center, radius) = Around(part.Mesh.Bounds, part.Skin is null ? places[part.Bone] : Matrix4x4.Identity);
            // Limbs reach further out than at rest.
            var reach = new Vector3(part.Skin is null ? radius : radius * 1.5f);
            (min, max) = (Vector3.Min(min, center - reach), Vector3.Max(max, center + reach));
        }
        return shown.Length == 0 ? default : new((min + max) / 2, (max - min) / 2 / MathF.Sqrt(3));
    }

    private sealed record Shown(Mesh Mesh, int Bone, SkinData? Skin, Matrix4x4[]? Bones, int FirstMaterial);
}
