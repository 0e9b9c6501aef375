/*
 * Turns a model into draw items, one for each part of each mesh shown. Setting the model or the
 * part name runs Prepare, which picks the meshes, joins their materials into one list and works
 * out a rest pose and bounds. For a model that can move, AddTo then has Pose choose the skeleton
 * to follow, and skinned parts pull their bone matrices from it. Prepare drops that choice, so the
 * next draw binds the parts anew.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a model, or one named mesh of it. One with bones takes the pose of the animator on its object or above it; where
/// that has a <see cref="Skeleton"/>, it is one part of a figure.
/// </summary>
public sealed class ModelVisual : Visual
{
    private Shown[] shown = [];
    /// <summary>
    /// While followed is null, AddTo poses even out of sight; otherwise the bone matrices of
    /// skinned parts would still be all zero.
    /// </summary>
    private SkeletonPose? own, followed;
    private Bounds bounds;
    private bool isMoved;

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

    /// <summary>The name of the only mesh that is shown; empty for all.</summary>
    [Stored]
    public string Part
    {
        get;
        set
        {
            field = value;
            Prepare();
        }
    } = "";

    /// <summary>It has something to show.</summary>
    public bool HasMesh => shown.Length > 0;

    internal override (Vector3 Center, float Radius) Reach => Around(bounds, Owner.ToWorld);

    internal override void AddTo(DrawList scene)
    {
        // Out of sight it keeps its last pose: only its shadow may still be seen.
        if (isMoved && (IsSeen || followed is null))
            Pose();
        foreach (var part in shown)
        {
            var place = part.Skin is null ? own!.Places[part.Bone] * Owner.ToWorld : Owner.ToWorld;
            for (var i = 0; i < part.Mesh.Parts.Length; i++)
                Add(scene, part.Mesh, i, part.FirstMaterial + part.Mesh.Parts[i].Material, place).Bones = part.Bones;
        }
    }

    public override bool IsSeenBy(Camera camera)
    {
        if (!base.IsSeenBy(camera))
            return false;
        // The balls of single parts are tested only for a model that stands still; for one that
        // moves, the ball around the whole decides.
        if (isMoved)
            return true;

        foreach (var part in shown)
        {
            if (IsSeenBy(camera, Around(part.Mesh.Bounds, own!.Places[part.Bone] * Owner.ToWorld)))
                return true;
        }
        return false;
    }

    private void Prepare()
    {
        (shown, own, followed, bounds, isMoved) = ([], null, null, default, false);
        if (Model is null)
            return;

        var parts = Part.Length == 0 ? Model.Parts : Array.FindAll(Model.Parts, part => part.Name == Part);
        var first = 0;
        shown = new Shown[parts.Length];
        for (var i = 0; i < shown.Length; i++)
        {
            // Parts with 2 and 3 materials start at 0 and 2, so material 1 of the second is number
            // 3 in the joined list.
            shown[i] = new Shown(parts[i], first);
            first += parts[i].Materials.Length;
        }
        // Share also discards values set and materials worn before.
        Share([.. parts.SelectMany(static part => part.Materials)]);
        own = new SkeletonPose(Model.Skeleton);
        isMoved = Model.Clips.Length > 0 || Array.Exists(parts, static part => part.Skin is not null);
        bounds = FindBounds(own.Places);
    }

    private void Pose()
    {
        var animator = Owner.GetAbove<Animator>();
        var pose = Skeleton.Beside(animator) ?? own!;
        // Binding matches the bones of two skeletons, so it is repeated only when the pose is
        // another one.
        if (pose != followed)
        {
            followed = pose;
            foreach (var part in shown)
                part.Bind(Model!.Skeleton, pose.Data);
        }

        pose.Follow(animator);
        // OnBone reads this to let an object without children rest.
        pose.DrawnIn = Clock.Frame;
        foreach (var part in shown)
            part.Pull(pose.Places);
    }

    private Bounds FindBounds(Matrix4x4[] places)
    {
        var (min, max) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        foreach (var part in shown)
        {
            var (center, radius) = Around(part.Mesh.Bounds, part.Skin is null ? places[part.Bone] : Matrix4x4.Identity);
            var reach = new Vector3(part.Skin is null ? radius : part.Mesh.Reach);
            (min, max) = (Vector3.Min(min, center - reach), Vector3.Max(max, center + reach));
        }
        // Without parts, min and max would still be infinite. The root undoes the diagonal: a ball
        // of radius 2 gives half sides of 2, whose diagonal is 3.46, and dividing makes it 2
        // again.
        return shown.Length == 0 ? default : new((min + max) / 2, (max - min) / 2 / MathF.Sqrt(3));
    }

    private sealed class Shown(ModelPart part, int firstMaterial)
    {
        private SkinData? bound;

        public Mesh Mesh => part.Mesh;
        public int Bone => part.Bone;
        public SkinData? Skin => part.Skin;
        public int FirstMaterial => firstMaterial;
        public Matrix4x4[]? Bones { get; } = part.Skin is null ? null : new Matrix4x4[part.Skin.Bones.Length];

        /// <summary>
        /// Without a skin, bound stays null and Pull does nothing.
        /// </summary>
        public void Bind(SkeletonData from, SkeletonData to) => bound = Skin?.For(from, to);

        public void Pull(Matrix4x4[] places) => bound?.Pull(places, Bones);
    }
}
