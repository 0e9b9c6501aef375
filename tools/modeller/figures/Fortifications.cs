/*
 * Builds four monsters that keep their place: a gate with two leaves, a turret with a bow, a
 * cluster of crystals, and a banner beside a drum. Each entry of All joins a small rig to one
 * function for the mesh and one for the moves, and Monster.Save calls both. Moves supplies the
 * names common to the four, so that an entry brings only its attack and its fall; TurretMoves
 * drops the common Idle for its own and adds Intro and On. A part moves only with the bone it is
 * built on, so the bones in a shape and in its moves must agree.
 */
using static Modeller.Look;
using static Modeller.Shape;

namespace Modeller;

/// <summary>What a siege brings down: the gates of a castle, its turrets, and the standards of the besiegers' camps. They stand, shake, and fall.</summary>
public static class Fortifications
{
    private static readonly Color Wood = Hex("7C5230"), DarkWood = Hex("4C321E"), Iron = Hex("555A68"), Brass = Hex("E0B050"), Stone = Hex("8A8890"), Cloth = Hex("A83A3C");

    /// <summary>The arms are its leaves, hung at the posts.</summary>
    private static readonly Rig Doors = new(new(Bones.Hips, Bones.Root, Vector3.Zero), new(Bones.ArmR, Bones.Hips, new(2.5f, 0, 0)));

    /// <summary>The head turns or falls, the wings are a bow.</summary>
    private static readonly Rig Post = new(
        new(Bones.Hips, Bones.Root, Vector3.Zero), new(Bones.Head, Bones.Hips, new(0, 2.7f, 0)), new(Bones.WingR, Bones.Head, new(0.15f, 3.05f, 0.5f)));

    /// <summary>
    /// The head joint lies half a unit above the ground, where the banner's pole tips over. The
    /// crystals use the same rig but hang on the hips alone.
    /// </summary>
    private static readonly Rig Pole = new(new(Bones.Hips, Bones.Root, Vector3.Zero), new(Bones.Head, Bones.Hips, new(0, 0.5f, 0)));

    /// <summary>
    /// Static fields are set from top to bottom, so this list must stay below the three rigs; above
    /// them it would hold null.
    /// </summary>
    public static readonly Monster[] All =
    [
        new("CastleGate", Doors, 1, Gate, static () => Moves(Still(1), static (part, pose) =>
        {
            // The leaves swing evenly to 105 degrees, the left one mirrored, while their tilt
            // grows with the square: 3 degrees at half time, 12 at the end.
            pose.TurnBoth(Bones.ArmR, -12 * part * part, 105 * part);
            pose.Hips = new(0, -0.4f * part, 0);
        })),
        new("CastleTurret", Post, 1, Turret, TurretMoves),
        new("QuarryCrystal", Pole, 1, Crystals, static () => Moves(Still(1), static (part, pose) =>
        {
            pose.Hips = new(0, -1.5f * part * part, 0);
            pose[Bones.Hips] = new(16 * part, 40 * part, 0);
        })),
        new("CampStandard", Pole, 1, Standard, static () => Moves(Still(1), static (part, pose) => pose[Bones.Head] = new(84 * part * part, 0, 0))),
    ];

    /// <summary>Its bow hangs down until there is somebody to shoot at. Then it rises, opens, and looks about.</summary>
    private static (string, Move)[] TurretMoves() =>
    [
        .. Moves(Shot, static (part, pose) =>
        {
            pose.Hips = new(0, -1.9f * part * part, 0);
            pose[Bones.Head] = new(34 * part, 0, 20 * part);
        }).Where(static move => move.Item1 != "Idle"),
        ("Idle", Move.Loop(1, static (_, pose) => Rest(pose, 1))),
        ("Intro", new Move(1.3f, static (part, pose) =>
        {
            // It starts up past its aim, and settles.
            var up = 1 - MathF.Pow(1 - Math.Min(1, part * 1.5f), 2);
            // At part 0 this is Rest at 1, just as Idle hangs. At 0.75 `up` is already 1 and the
            // sine is at its peak, giving -0.3, so the head points 9.6 degrees above level. At 1
            // both terms are gone and it rests at 0.
            Rest(pose, 1 - up - 0.3f * MathF.Sin(MathF.PI * Math.Clamp((part - 0.5f) * 2, 0, 1)));
            pose.Hips = new(0.03f * MathF.Sin(part * MathF.Tau * 7) * (1 - part), 0, 0);
        })),
        ("On", Move.Loop(4, static (part, pose) => pose[Bones.Head] = new(-2, 14 * MathF.Sin(part * MathF.Tau), 0))),
    ];

    /// <summary>
    /// At 1 the bow hangs folded, at 0 it is up and open, and below 0 it goes past that.
    /// </summary>
    private static void Rest(Pose pose, float part)
    {
        pose[Bones.Head] = new(32 * part, 0, 0);
        pose.TurnBoth(Bones.WingR, 0, 52 * part);
    }

    /// <summary>Shoots at half a second.</summary>
    private static Move Shot => new Move(1.2f, static (part, pose) =>
    {
        // The bow is drawn until 0.42 of 1.2 seconds, just after the trigger at 0.5, and then
        // snaps back within one frame. A change of length or trigger needs a new 0.42.
        var draw = part < 0.42f ? part / 0.42f : 0;
        pose[Bones.Head] = new(4 * draw, 0, 0);
        pose.TurnBoth(Bones.WingR, 0, 18 * draw);
    }).Triggers(0.5f);

    /// <summary>
    /// An attack without movement still needs its triggers: for a length of 1 they come at 0, 0.5
    /// and 0.62 seconds.
    /// </summary>
    private static Move Still(float length) => new Move(length, static (_, _) => { }).Triggers(length / 2);

    /// <summary>
    /// Names that mean nothing to a building, such as Walk, still get a move that stands still.
    /// `fall` receives the part of the 0.9 seconds that has passed, from 0 to 1.
    /// </summary>
    private static (string, Move)[] Moves(Move attack, Action<float, Pose> fall)
    {
        // The factor 1 - part lets the shaking die away, so that it ends in the resting pose
        // without a jump.
        var (rest, shake) = (Move.Loop(1, static (_, _) => { }), new Move(0.35f, static (part, pose) =>
            pose.Hips = new(0.05f * MathF.Sin(part * MathF.Tau * 3) * (1 - part), 0, -0.05f * (1 - part) * MathF.Sin(part * MathF.Tau))));
        return
        [
            .. ((string[])["Idle", "Walk", "Move", "Stun", "AirborneUp", "AirborneDown", "AirborneBounce", "Raise"]).Select(name => (name, rest)),
            .. ((string[])["Hitten", "KnockBack", "KnockDown"]).Select(name => (name, shake)),
            ("Die", new Move(0.9f, fall).Dying("SFX#Fight#DieStone")),
            ("Attack", attack),
        ];
    }

    private static Shape Box(float width, float height, float depth, Color color, Vector3 foot, Bones bone = Bones.Hips, float top = 1) =>
        Block(width, height, depth, color, top, bone).Move(foot);

    private static Shape Gate()
    {
        var leaf = new Shape();
        for (var i = 0; i < 4; i++)
        {
            // The planks end below the arch.
            var x = 0.33f + i * 0.62f;
            // Plank 0 is at the middle of the gateway and plank 3 at the post. The square shortens
            // them from 5 to 4.91, 4.64 and 4.19, which follows the curve of the arch.
            leaf.Add(Box(0.6f, 5 - 0.09f * i * i, 0.26f, i % 2 == 0 ? Wood : Color.Mix(Wood, DarkWood, 0.25f), new(x, 0, 0), Bones.ArmR));
        }
        foreach (var height in (float[])[0.5f, 2.1f, 3.7f])
        {
            // The bands are 0.1 deeper than the planks, so they stand out by 0.05 on both faces.
            leaf.Add(Box(2.45f, 0.28f, 0.36f, Iron, new(1.26f, height, 0), Bones.ArmR));
            for (var i = 0; i < 4; i++)
                leaf.Add(Egg(new(0.33f + i * 0.62f, height + 0.14f, 0.2f), new(0.07f), Brass, Bones.ArmR, 0));
        }
        leaf.Add(Tube(8, Brass, new(0.35f, 1.65f, 0.2f, 0.15f, Bones.ArmR), new(0.35f, 1.65f, 0.28f, 0.15f, Bones.ArmR)));
        // Only the right leaf is built above. Its twin comes from Paired, and TurnBoth moves the
        // two together.
        return leaf.Shade(0, 5, 0.7f).Paired();
    }

    private static Shape Turret()
    {
        var tower = Box(1.9f, 2.1f, 1.9f, Stone, default, top: 0.86f).Add(Box(2.1f, 0.3f, 2.1f, Color.Mix(Stone, Color.White, 0.2f), new(0, 2.1f, 0)));
        // One block at a corner, turned about the middle in quarter turns, gives all four. It
        // stands at 2.4, the 2.1 of the tower plus the 0.3 of the slab.
        for (var i = 0; i < 4; i++)
            tower.Add(Box(0.45f, 0.35f, 0.45f, Stone, new(0.8f, 2.4f, 0.8f)).Turn(0, i * 90, 0));
        // The stone is shaded before the bow is added, so the wood keeps its plain colours. The
        // bow is on the head and the wings, and turns while the tower stands still.
        return tower.Shade(0, 2.6f, 0.72f).Add(
            Box(0.5f, 0.5f, 0.5f, DarkWood, new(0, 2.4f, 0), Bones.Head, 0.7f),
            Box(0.22f, 0.2f, 1.7f, Wood, new(0, 2.9f, 0.1f), Bones.Head),
            Tube(5, DarkWood, new(0.12f, 3.05f, 0.6f, 0.09f, Bones.WingR), new(0.62f, 3.07f, 0.5f, 0.06f, Bones.WingR), new(1.05f, 3.1f, 0.2f, 0.04f, Bones.WingR, Brass)).Paired(),
            Tube(5, Hex("C8A878"), new(0, 3.14f, -0.5f, 0.035f, Bones.Head), new(0, 3.14f, 0.9f, 0.035f, Bones.Head)),
            Spike(new(0, 3.14f, 0.9f), new(0, 3.14f, 1.2f), 0.1f, Hex("D8DCE4"), Bones.Head));
    }

    /// <summary>They grow out of broken rock.</summary>
    private static Shape Crystals()
    {
        var crystals = Egg(new(0, 0.15f, 0), new(1.15f, 0.55f, 1.05f), Hex("6C5C50"), Bones.Hips).Roughen(0.14f, 3, 11).Shade(0, 0.7f);
        for (var i = 0; i < 9; i++)
        {
            // The first crystal stands upright in the middle, the others lean outwards. The
            // remainders vary them without chance: crystals 1 to 5 reach heights of 1.4, 1.8, 1.2,
            // 1.6 and 1.
            var (foot, top) = i == 0 ? (Vector3.Zero, new Vector3(0, 2.5f, 0.1f)) : (new Vector3(0, 0.25f, 0.35f), new Vector3(0, 1 + i * 37 % 5 * 0.2f, 1 + i % 3 * 0.2f));
            crystals.Add(Spike(foot, top, i == 0 ? 0.42f : 0.2f + i % 2 * 0.07f, Hex(i % 3 == 0 ? "8CF0FF" : i % 3 == 1 ? "58C4F0" : "B8F8FF"), Bones.Hips).Glow().Turn(0, i * 46, 0));
        }
        return crystals;
    }

    /// <summary>A war drum at the foot of a banner.</summary>
    private static Shape Standard()
    {
        // The drum and the stones are on the hips, the pole and its cloth on the head, so the
        // banner falls and the drum stays.
        var standard = Tube(10, Cloth, new(0, 0.15f, 0.95f, 0.5f, Bones.Hips), new(0, 0.85f, 0.95f, 0.5f, Bones.Hips)).Add(
            Tube(10, Hex("E8DCC0"), new(0, 0.85f, 0.95f, 0.46f, Bones.Hips), new(0, 0.9f, 0.95f, 0.46f, Bones.Hips)),
            Tube(10, Brass, new(0, 0.2f, 0.95f, 0.53f, Bones.Hips), new(0, 0.3f, 0.95f, 0.53f, Bones.Hips)),
            Tube(10, Brass, new(0, 0.72f, 0.95f, 0.53f, Bones.Hips), new(0, 0.82f, 0.95f, 0.53f, Bones.Hips)));
        for (var i = 0; i < 7; i++)
            standard.Add(Egg(new(0, 0.12f, 0.6f), new(0.3f, 0.22f, 0.24f), Stone, Bones.Hips, 0).Turn(0, i * 51, 0));
        // The brass square is set around the origin first, from -0.375 to 0.375, so that it turns
        // on its own centre into a lozenge before it is lifted to 3.75.
        return standard.Add(
            Tube(6, DarkWood, new(0, 0, 0, 0.12f, Bones.Head), new(0, 5.4f, 0, 0.08f, Bones.Head)),
            Tube(5, Wood, new(-1.05f, 4.9f, 0, 0.06f, Bones.Head), new(1.05f, 4.9f, 0, 0.06f, Bones.Head)),
            Box(1.8f, 2.5f, 0.06f, Cloth, new(0, 2.4f, 0.1f), Bones.Head),
            Box(1.8f, 0.18f, 0.09f, Brass, new(0, 2.55f, 0.1f), Bones.Head),
            Spike(new(0, 5.35f, 0), new(0, 6, 0), 0.16f, Brass, Bones.Head),
            Box(0.75f, 0.75f, 0.1f, Brass, new(0, -0.375f, 0), Bones.Head).Turn(0, 0, 45).Move(0, 3.75f, 0.1f));
    }
}
