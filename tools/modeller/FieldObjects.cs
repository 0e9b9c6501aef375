/*
 * Models the things that stand in the field (ore, herb, pickup, chest, altar, throne, siege
 * engine) as coloured shapes bound to bones, with clips for the pickup and the siege engine. The
 * way in is All, where each row joins a name and a rig to functions that build the shape and the
 * moves when called. Shape methods assemble boxes, eggs, tubes and spikes, mostly through Box and
 * Crystal. Clip methods take a part that runs from 0 to 1 and write a pose from it. Wheel and
 * turret shapes must agree with the joints of Carriage, because they turn about them.
 */
using static Modeller.Look;
using static Modeller.Shape;

namespace Modeller;

/// <summary>What players gather, use and drive. Each looks along +z.</summary>
public static class FieldObjects
{
    private static readonly Color Wood = Hex("8A5A32"), DarkWood = Hex("54361F"), Iron = Hex("5C606C"), Brass = Hex("E0B050"), Stone = Hex("77747C");

    /// <summary>
    /// One joint at the origin is enough for props that only move as a whole, so their shapes bind
    /// to the hips alone.
    /// </summary>
    private static readonly Rig Still = new(new Joint(Bones.Hips, Bones.Root, Vector3.Zero));

    /// <summary>Arms and thighs are its wheels, the head its turret, the wings its bow, the jaw its bolt.</summary>
    private static readonly Rig Carriage = new(
        new(Bones.Hips, Bones.Root, new(0, 0.5f, 0)),
        new(Bones.ArmR, Bones.Hips, new(0.85f, 0.5f, 0.75f)),
        new(Bones.ThighR, Bones.Hips, new(0.85f, 0.5f, -0.75f)),
        new(Bones.Head, Bones.Hips, new(0, 1.25f, 0)),
        new(Bones.WingR, Bones.Head, new(0.18f, 1.42f, 0.85f)),
        new(Bones.Jaw, Bones.Head, new(0, 1.52f, 0)));

    /// <summary>
    /// Keep this below the rigs: static fields are set in the order they are written, and the rows
    /// read Still and Carriage at once. Shapes and moves are functions, so they run only when asked
    /// for.
    /// </summary>
    public static readonly Monster[] All =
    [
        new("EmberOre", Still, 1, Ore, static () => []),
        new("DewBloom", Still, 1, Herb, static () => []),
        new("Find", Still, 1, static () => Crystal(Vector3.Zero, new(0, 0.26f, 0), 0.13f, Hex("FFE08A")), static () => [("Death", new Move(1.1f, Rise))]),
        new("SupplyChest", Still, 1, Chest, static () => []),
        new("WarAltar", Still, 1, Altar, static () => []),
        new("CastleCore", Still, 1, Core, static () => []),
        new("Ballista", Carriage, 1, Ballista, BallistaMoves),
    ];

    /// <summary>
    /// The foot is the middle of the underside, so parts stack by adding heights: a box 0.55 high
    /// carries the next one at y 0.55.
    /// </summary>
    private static Shape Box(float width, float height, float depth, Color color, Vector3 foot, Bones bone = Bones.Hips, float top = 1) =>
        Block(width, height, depth, color, top, bone).Move(foot);

    /// <summary>
    /// Two spikes share their base at the middle and point opposite ways, so half sets both length
    /// and slant. The lower one is mixed 30% towards black to set the two apart.
    /// </summary>
    private static Shape Crystal(Vector3 middle, Vector3 half, float radius, Color color) => new Shape()
        .Add(Spike(middle, middle + half, radius, color, Bones.Hips), Spike(middle, middle - half, radius, Color.Mix(color, Color.Black, 0.3f), Bones.Hips)).Glow();

    private static void Rise(float part, Pose pose)
    {
        // A quarter of a sine wave rises fast and then settles: 0.6 at the start, about 1.52
        // halfway, 1.9 at the end.
        pose.Hips = new(0, 0.6f + 1.3f * MathF.Sin(part * MathF.PI / 2), 0);
        pose[Bones.Hips] = new(0, part * 360, 0);
    }

    private static Shape Ore()
    {
        // Roughness and shade go on while the shape is still bare rock, so the crystals added
        // below keep clean faces and their full colour.
        var ore = Egg(new(0, 0.2f, 0), new(0.75f, 0.5f, 0.62f), Hex("5A5058"), Bones.Hips).Roughen(0.12f, 3, 7).Shade(0, 0.7f);
        // Crystal 0 stands tall in the middle. The other five lean outwards at 72, 144, 216, 288
        // and 360 degrees, which closes the ring evenly.
        for (var i = 0; i < 6; i++)
            ore.Add(Crystal(new(0, 0.45f, i == 0 ? 0 : 0.3f), new(0, i == 0 ? 0.75f : 0.4f, i == 0 ? 0.05f : 0.3f), 0.16f, Hex(i % 2 == 0 ? "FF8A30" : "FFC050")).Turn(0, i * 72, 0));
        return ore;
    }

    private static Shape Herb()
    {
        var (herb, leaf) = (new Shape(), Hex("4FA85A"));
        // Seven steps of 51 degrees make 357, near enough to a full ring. Each leaf is turned up
        // by 28 degrees before it is turned around the stem, so they all rise outwards.
        for (var i = 0; i < 7; i++)
            herb.Add(Egg(new(0, 0, 0.36f), new(0.14f, 0.03f, 0.38f), leaf, Bones.Hips, 0).Turn(-28, i * 51, 0).Move(0, 0.05f, 0));
        for (var i = 0; i < 4; i++)
        {
            // Later flowers stand higher and nearer the middle: y runs from 0.7 to 1.06 while z
            // shrinks from 0.32 to 0.11.
            var top = new Vector3(0, 0.7f + i * 0.12f, 0.32f - i * 0.07f);
            var flower = Tube(4, leaf, new(0, 0, 0, 0.03f, Bones.Hips), new(top.X, top.Y, top.Z, 0.018f, Bones.Hips));
            flower.Add(Egg(top, new(0.05f), Hex("FFF0A0"), Bones.Hips, 0).Glow());
            // Petals are tilted and spread around the origin first and only then moved to the top
            // of the stem. Moved first, they would swing around the foot of the plant.
            for (var petal = 0; petal < 5; petal++)
                flower.Add(Egg(new(0, 0, 0.11f), new(0.06f, 0.02f, 0.1f), Hex("0A58E0"), Bones.Hips, 0).Turn(-25, petal * 72, 0).Move(top).Glow());
            herb.Add(flower.Turn(0, i * 115, 0));
        }
        return herb;
    }

    private static Shape Chest() => Box(1.2f, 0.55f, 0.76f, Wood, default).Add(
        Box(1.26f, 0.3f, 0.82f, DarkWood, new(0, 0.55f, 0), top: 0.8f),
        Box(0.1f, 0.6f, 0.84f, Brass, new(0.4f, 0, 0)).Add(Box(0.1f, 0.29f, 0.86f, Brass, new(0.4f, 0.58f, 0), top: 0.8f)).Paired(),
        Box(0.18f, 0.22f, 0.06f, Brass, new(0, 0.42f, 0.41f)).Glow());

    /// <summary>
    /// The crystal reaches from 1.25 to 2.15 and the brass plate ends at 1.12, so it hovers between
    /// the horns.
    /// </summary>
    private static Shape Altar() => Box(1.5f, 0.22f, 1.5f, Stone, default, top: 0.9f).Add(
        Box(0.75f, 0.8f, 0.75f, Stone, new(0, 0.22f, 0), top: 0.7f),
        Box(0.85f, 0.12f, 0.85f, Brass, new(0, 1, 0)),
        Spike(new(0.34f, 1.1f, 0), new(0.5f, 1.75f, 0), 0.09f, Brass, Bones.Hips).Paired(),
        Crystal(new(0, 1.7f, 0), new(0, 0.45f, 0), 0.24f, Hex("FF5A48")));

    /// <summary>The throne that a castle is held by, with a seal above it.</summary>
    private static Shape Core() => Box(3.6f, 0.25f, 3.6f, Stone, default, top: 0.95f).Add(
        Box(2.7f, 0.25f, 2.7f, Color.Mix(Stone, Color.White, 0.15f), new(0, 0.25f, 0), top: 0.95f),
        Box(1.2f, 0.55f, 0.9f, Brass, new(0, 0.5f, -0.2f)),
        Box(1, 0.12f, 0.8f, Hex("A83A3C"), new(0, 1.05f, -0.15f)),
        Box(1.3f, 2, 0.22f, Brass, new(0, 0.5f, -0.72f), top: 0.8f),
        Box(0.9f, 1.3f, 0.08f, Hex("A83A3C"), new(0, 1.05f, -0.6f), top: 0.85f),
        Box(0.2f, 0.9f, 0.9f, Brass, new(0.6f, 0.5f, -0.2f)).Add(Spike(new(0.52f, 2.45f, -0.72f), new(0.66f, 3.05f, -0.72f), 0.13f, Brass, Bones.Hips)).Paired(),
        Crystal(new(0, 3.25f, -0.5f), new(0, 0.6f, 0), 0.34f, Hex("7CE8FF")));

    private static Shape Wheel(Bones bone, float z)
    {
        // Built around the origin with its axle along x, so that the spokes can be turned in place
        // before the wheel is moved out.
        var wheel = Tube(12, DarkWood, new(-0.08f, 0, 0, 0.5f, bone), new(0.08f, 0, 0, 0.5f, bone));
        wheel.Add(Tube(6, Brass, new(0, 0, 0, 0.13f, bone), new(0.2f, 0, 0, 0.09f, bone)));
        // Each bar crosses the whole wheel, its foot at -0.47 being half of 0.94, so three bars 60
        // degrees apart give six spokes.
        for (var i = 0; i < 3; i++)
            wheel.Add(Box(0.2f, 0.94f, 0.08f, Iron, new(0, -0.47f, 0), bone).Turn(i * 60, 0, 0));
        // This must match the joints of ArmR and ThighR in Carriage, or the wheel would wobble
        // around a point beside its hub. Height and radius are both 0.5, so it touches the ground.
        return wheel.Move(0.85f, 0.5f, z);
    }

    /// <summary>
    /// Paired parts are written for the +x side only. The string has its outer end on the bow's tip
    /// and bone and its inner end on the turret, so it stretches by itself when the bow bends.
    /// </summary>
    private static Shape Ballista() => Box(1.45f, 0.2f, 2.3f, Wood, new(0, 0.45f, 0)).Add(
        Wheel(Bones.ArmR, 0.75f).Add(Wheel(Bones.ThighR, -0.75f), Box(0.12f, 0.16f, 2.4f, Iron, new(0.66f, 0.6f, 0))).Paired(),
        Box(0.7f, 0.62f, 0.8f, DarkWood, new(0, 0.65f, 0), top: 0.55f),
        Box(1.3f, 0.6f, 0.1f, Iron, new(0, 0.6f, 1.15f), top: 0.8f),
        Box(0.3f, 0.22f, 2.5f, Wood, new(0, 1.25f, 0), Bones.Head),
        Box(0.56f, 0.4f, 0.24f, Brass, new(0, 1.2f, 0.85f), Bones.Head),
        Tube(6, Iron, new(-0.4f, 1.36f, -1.1f, 0.1f, Bones.Head), new(0.4f, 1.36f, -1.1f, 0.1f, Bones.Head)),
        Tube(5, DarkWood, new(0.2f, 1.42f, 0.85f, 0.11f, Bones.WingR), new(0.85f, 1.45f, 0.75f, 0.08f, Bones.WingR), new(1.45f, 1.5f, 0.35f, 0.05f, Bones.WingR, Brass))
            .Add(Tube(3, Hex("E8DCC0"), new(1.45f, 1.5f, 0.35f, 0.018f, Bones.WingR), new(0, 1.52f, -0.7f, 0.018f, Bones.Head))).Paired(),
        Tube(5, Hex("C8A878"), new(0, 1.53f, -0.7f, 0.04f, Bones.Jaw), new(0, 1.53f, 1.3f, 0.04f, Bones.Jaw)),
        Spike(new(0, 1.53f, 1.3f), new(0, 1.53f, 1.75f), 0.12f, Hex("D8DCE4"), Bones.Jaw));

    private static (string, Move)[] BallistaMoves() =>
    [
        ("Idle", Move.Loop(2, static (part, pose) => pose[Bones.Head] = new(-3 + MathF.Sin(part * MathF.Tau), 0, 0))),
        ("Activation", new Move(1.5f, Ready)),
        ("Move", Rolling(1)),
        ("MoveBack", Rolling(-1)),
        ("Attack", Shot(0.3f, 1, lift: 3)),
        ("Skill01", Shot(0.6f, 1.4f, lift: 12)),
        ("Die", new Move(0.6f, static (part, pose) =>
        {
            // The frame sinks and leans while the turret droops and swings aside. Only the front
            // wheels splay, as the rear ones are on ThighR.
            pose.Hips = new(0, -0.22f * part, 0);
            pose[Bones.Hips] = new(0, 0, 9 * part);
            pose[Bones.Head] = new(24 * part, 18 * part, 0);
            pose.TurnBoth(Bones.ArmR, 0, 0, 35 * part);
        })),
    ];

    /// <summary>Its bow, which was folded and lowered, opens with a jolt.</summary>
    private static void Ready(float part, Pose pose)
    {
        // The bow is open at part 0.56 but the jolt already starts at 0.5, so the two overlap
        // without a pause.
        var (open, jolt) = (MathF.Min(1, part * 1.8f), Math.Clamp((part - 0.5f) * 2, 0, 1));
        // Goes smoothly from 1, folded, to 0, open. At part 0.25, open is 0.45 and rest about
        // 0.57, which leaves the bow folded by some 36 degrees.
        var rest = 1 - open * open * (3 - 2 * open);
        // Both rest and the fading jolt are 0 at the end, so the turret stops at -3, the angle
        // around which Idle sways.
        pose[Bones.Head] = new(-3 + 18 * rest - 9 * MathF.Sin(MathF.PI * jolt) * (1 - jolt), 0, 0);
        pose.TurnBoth(Bones.WingR, 0, 62 * rest - 12 * MathF.Sin(MathF.Tau * 1.5f * jolt) * (1 - jolt));
        pose.Hips = new(0, 0.06f * MathF.Sin(MathF.PI * jolt) * (1 - jolt), 0);
    }

    private static Move Rolling(int direction) => Move.Loop(0.8f, (part, pose) =>
    {
        // Three whole bumps fit in one loop, so the end meets the start. Keep that factor a whole
        // number.
        pose.Hips = new(0, 0.015f * MathF.Sin(part * MathF.Tau * 3), 0);
        // One full turn each loop, which for a radius of 0.5 means about 3.14 units of ground.
        pose.TurnBoth(Bones.ArmR, direction * part * 360);
        pose.TurnBoth(Bones.ThighR, direction * part * 360);
    });

    /// <summary>Draws the bow until it lets go, and recoils.</summary>
    private static Move Shot(float release, float length, float lift) => new Move(length, (part, pose) =>
    {
        var time = part * length;
        // Draw climbs evenly to 1 and drops to 0 at the release, where recoil starts at 1 and
        // fades by its cube. With release 0.3 and length 1, recoil is 0.125 at time 0.65. The
        // release must come before the length, or the division has nothing to divide by.
        var (draw, recoil) = time < release ? (time / release, 0f) : (0f, MathF.Pow(1 - (time - release) / (length - release), 3));
        pose.Hips = new(0, 0, -0.28f * recoil);
        // Draw ends at 1 just as recoil begins at 1, so the turret holds its lift through the shot
        // while the bow below snaps from 16 to -24 degrees.
        pose[Bones.Head] = new(-3 - lift * (draw + recoil), 0, 0);
        pose.TurnBoth(Bones.WingR, 0, 16 * draw - 24 * recoil);
    }).Triggers(release, length - 0.25f);
}
