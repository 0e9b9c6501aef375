/*
 * Defines the pets and how one is written to a file. The Pets table gives each a rig, a body plan,
 * coats, places for what it wears and emotions; Save builds the body once per coat, adds what that
 * rank wears, and joins the plan's gaits to the emotions as clips. The body methods assemble
 * simple shapes bound to the bones that the gaits turn. Wolf and drake are modelled on long legs
 * and bent down at the end by the same function that places the joints of CubRig.
 */
using static Modeller.BodyPlan;
using static Modeller.Look;
using static Modeller.Shape;

namespace Modeller;

/// <summary>A pet's file: one mesh for each grade, in its own colours and with more to wear, and movements that all grades share.</summary>
/// <param name="Body">In the colours of its coat.</param>
/// <param name="Neck">Where its collar sits, with the collar's radius.</param>
/// <param name="Crown">The top of its head.</param>
/// <param name="Emotions">What it does while it waits.</param>
public sealed record Pet(string Name, Rig Rig, float Size, BodyPlan Plan, Func<Coat, Shape> Body, Coat[] Coats, Vector4 Neck, Vector3 Crown, Bearing[][] Emotions)
{
    /// <summary>
    /// With four coats the meshes run from Grade_3 to Grade_6.
    /// </summary>
    private const int FirstGrade = 3;

    /// <summary>
    /// Body must build a new shape at each call, as Add changes the shape it is called on. Emotions
    /// pass through Acting, so flyers beat their wings meanwhile and the squash follows the plan's
    /// Softness.
    /// </summary>
    public void Save(string path) => Rig.Save(
        path,
        Coats.Select((coat, index) => ($"Grade_{FirstGrade + index}", Body(coat).Add(Worn(index, coat)))),
        [.. Plan.Gaits(Size), .. Emotions.Select((poses, index) => ($"Emotion{index + 1}", Plan.Acting(Play(poses))))],
        Size,
        crease: 30);

    /// <summary>
    /// Sets the poses 0.35 s apart and leaves one more interval after the last: three poses come at
    /// 0.35, 0.7 and 1.05 s of 1.4 s.
    /// </summary>
    private static Move Play(Bearing[] poses) => Move.From(
        new Bearing(), 0.35f * (poses.Length + 1), [.. poses.Select(static (pose, index) => (0.35f * (index + 1), pose))]);

    /// <summary>A collar, then a crown, then a halo of stars.</summary>
    private Shape Worn(int rank, Coat coat)
    {
        // Each rank keeps the pieces of the ranks below it, so the early returns must stay in
        // rising order. The first coat has rank 0 and wears nothing.
        var worn = new Shape();
        if (rank == 0)
            return worn;

        var (middle, radius) = (new Vector3(Neck.X, Neck.Y, Neck.Z), Neck.W);
        var leather = rank == 1 ? Hex("C83848") : Hex("E8B840");
        // A band 0.07 high, 6% narrower at its top. Like all that is worn it hangs on the Head
        // bone, so it follows a nod, not the body.
        worn.Add(Loft(10, new Ring(middle - new Vector3(0, 0.035f, 0), radius, radius, leather, Bones.Head), new Ring(middle + new Vector3(0, 0.035f, 0), radius * 0.94f, radius * 0.94f, leather, Bones.Head)));
        worn.Add(Egg(middle + new Vector3(0, -0.05f, radius), new(0.05f), coat.Gem, Bones.Head, 0).Glow());
        if (rank == 1)
            return worn;

        for (var i = 0; i < 5; i++)
        {
            // Five points stand 72 degrees apart. The first has sine 0 and cosine 1, which puts it
            // at the front, where it is taller: 0.16 against 0.11.
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 5);
            var foot = Crown + new Vector3(sine, 0, cosine) * 0.07f;
            worn.Add(Spike(foot, foot + new Vector3(sine * 0.03f, i == 0 ? 0.16f : 0.11f, cosine * 0.03f), 0.035f, Hex("F0C850"), Bones.Head));
        }
        worn.Add(Egg(Crown + new Vector3(0, 0.03f, 0.08f), new(0.032f), coat.Gem, Bones.Head, 0).Glow());
        if (rank == 2)
            return worn;

        for (var i = 0; i < 8; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 8);
            // Even stars are large and lower, odd ones small and 0.03 higher. The count must stay
            // even, or two large ones would meet where the ring closes.
            worn.Add(Egg(Crown + new Vector3(sine * 0.24f, 0.22f + 0.03f * (i % 2), cosine * 0.24f), new(i % 2 == 0 ? 0.035f : 0.022f), coat.Gem, Bones.Head, 0).Glow());
        }
        return worn;
    }
}

/// <param name="Light">Belly, paws and the like.</param>
/// <param name="Gem">Of what it wears.</param>
public readonly record struct Coat(string MainHex, string LightHex, string GemHex)
{
    public Color Main => Hex(MainHex);
    public Color Light => Hex(LightHex);
    public Color Gem => Hex(GemHex);
}

public static partial class Creatures
{
    /// <summary>
    /// CubRig and the bodies of wolf and drake share this offset, so that the neck of the mesh fits
    /// its joints. It has to stand above CubRig, since static fields are set in the order of the
    /// text.
    /// </summary>
    private static readonly Vector3 ShortNeck = new(0, 0.08f, -0.02f);

    private static readonly Rig CubRig = new([.. BeastJoints(ShortNeck).Select(static joint => joint with { Place = OnShortLegs(joint.Place) })]);

    // What several builds do.
    private static readonly Bearing
        Crouch = new() { Shift = new(0, -0.08f, 0), Pitch = 10, Nod = 12, Tail = 25, Squash = 0.22f },
        Leap = new() { Shift = new(0, 0.42f, 0), Pitch = -14, Paws = 40, Jaw = 20, Wings = 30, Squash = -0.18f },
        Howl = new() { Pitch = -12, Nod = -38, Jaw = 34, Tail = 20, Wings = 20, Squash = -0.12f },
        Lean = new() { Roll = 16, Nod = -6, Tail = 20 };

    /// <summary>
    /// The last crouch of Jump keeps the Spin of 360, so the pet lands facing as the leap left it
    /// instead of turning back on the way down. The squash shows in full on Bunny, at 0.4 on the
    /// flyers and not at all on the rest.
    /// </summary>
    private static readonly Bearing[]
        Jump = [Crouch, Leap, Crouch, Leap with { Spin = 360 }, Crouch with { Spin = 360 }],
        Call = [Crouch with { Nod = 20 }, Howl, Howl with { Roll = 6 }, Howl with { Roll = -6 }, Howl],
        Nuzzle = [Lean, Lean with { Roll = -16 }, Lean, Lean with { Roll = -16 }],
        Beg = [new() { Pitch = -40, Paws = 62, Nod = -8, Tail = 20 }, new() { Pitch = -40, Paws = 25, Nod = -8, Tail = 35 }, new() { Pitch = -40, Paws = 62, Nod = 4, Tail = 20 }, new() { Pitch = -40, Paws = 25, Nod = 4, Tail = 35 }],
        Loop = [new() { Shift = new(0, 0.25f, 0), Spin = 120, Roll = 20, Wings = 25 }, new() { Shift = new(0, 0.4f, 0), Spin = 360, Roll = 20, Wings = 30 }, new() { Shift = new(0, 0.15f, 0), Spin = 720, Roll = 10 }];

    /// <summary>
    /// Coats stand in order of rank, which decides what each wears. Neck and Crown are measured on
    /// the finished body, because Save adds the worn pieces after any bending: the wolf's crown at
    /// 0.88 would be at 1.077 on long legs. Keep the table below CubRig and the poses, which would
    /// still be unset if it came first.
    /// </summary>
    public static readonly Pet[] Pets =
    [
        new("PupWolf", CubRig, 0.72f, FourLegs, WolfPup,
            [new("8C9CB8", "DCE4F0", "60C8F0"), new("B07848", "F4E0C0", "60C8F0"), new("3E4A68", "A8C0E8", "78E0FF"), new("ECEFF8", "B4D0F4", "80E8FF")],
            new(0, 0.66f, 0.39f, 0.18f), new(0, 0.88f, 0.54f), [Beg, Call, Jump]),
        new("BatPup", FlyerRig, 0.62f, Flyer, BatPup,
            [new("8C5CB0", "D8B8F0", "FFD040"), new("8C4838", "F0A060", "FFD040"), new("34508C", "78B8E8", "FFE070"), new("C8B4E8", "F8A8D0", "FFF090")],
            new(0, 1.38f, 0.04f, 0.165f), new(0, 1.68f, 0.1f), [Loop, Nuzzle, Call]),
        new("WispPup", FlyerRig, 0.6f, Flyer, WispPup,
            [new("50D8B0", "108878", "FFF4A0"), new("0888F8", "0030FF", "FFF4A0"), new("F060B0", "A00878", "FFFFFF"), new("FFB020", "F04800", "FFFFFF")],
            new(0, 1.2f, 0, 0.25f), new(0, 1.8f, -0.04f), [Loop, Nuzzle, Jump]),
        new("DrakePup", CubRig, 0.78f, FourLegs, DrakePup,
            [new("E86840", "FFD0A0", "FFC040"), new("3878B0", "C8E0E8", "FF8040"), new("4E9450", "E0D890", "FF6040"), new("2C2C44", "E0A840", "FF5030")],
            new(0, 0.66f, 0.39f, 0.17f), new(0, 0.86f, 0.5f), [Call, Beg, Jump]),
        new("Bunny", BlobRig, 0.78f, Blob, Bunny,
            [new("F0E8DC", "F0A8A8", "F080B0"), new("B48458", "F4DCC0", "F080B0"), new("8898B8", "E8F0FC", "80D0FF"), new("FFF8E0", "FFC840", "FFE880")],
            new(0, 0.36f, 0.02f, 0.23f), new(0, 0.79f, 0.06f), [Jump, Nuzzle, Call]),
        new("Beetle", CrawlerRig, 0.7f, Crawler, Beetle,
            [new("48A888", "2C3440", "A0FFC0"), new("B04830", "38282C", "FFD060"), new("4058B8", "28284C", "80F0FF"), new("D8A030", "5C2C18", "FFFFC0")],
            new(0, 0.4f, 0.3f, 0.17f), new(0, 0.6f, 0.38f), [Nuzzle, Beg, Jump]),
    ];

    /// <summary>
    /// The two branches meet at 0.58, where 0.58 * 0.66 and 0.58 - 0.197 both give 0.383, so no
    /// step appears. Below it the legs are squeezed; above it the body sinks without changing
    /// shape. Mesh and joints must both pass through here to keep fitting each other.
    /// </summary>
    private static Vector3 OnShortLegs(Vector3 place) => place with { Y = place.Y < 0.58f ? place.Y * 0.66f : place.Y - 0.197f };

    /// <summary>Gives a body the large head of a cub.</summary>
    private static Shape Young(this Shape body, Vector3 neck, float larger) => body.Change(corner => (Bones)corner.Pull.Bone is Bones.Head or Bones.Jaw && corner.Pull.Share == 0
        ? corner with { Position = neck + (corner.Position - neck) * larger + ((Bones)corner.Pull.Bone == Bones.Jaw ? new Vector3(0, 0.05f, -0.03f) : default) }
        : corner);

    private static Shape WolfPup(Coat coat)
    {
        var (fur, light) = (coat.Main, coat.Light);
        var features = Tube(6, light, new(0, 0.82f, 0.66f, 0.075f, Bones.Head), new(0, 0.79f, 0.81f, 0.045f, Bones.Head)).Add(
            Egg(new(0, 0.815f, 0.825f), new(0.032f, 0.026f, 0.022f), Dark, Bones.Head, 0),
            CubsEyes(0.075f, 0.885f, 0.725f),
            Spike(new(0.09f, 0.92f, 0.57f), new(0.15f, 1.12f, 0.54f), 0.07f, fur, Bones.Head).Paired());
        // Young enlarges only corners of Head or Jaw with a Share of 0: one at z 0.825 moves to
        // 0.52 + 0.305 * 1.42 = 0.953. Bend comes last, so that chest and tail, placed at
        // long-legged heights, sink with the body.
        return Beast(fur, light, 0.19f, 0.062f, ShortNeck, features).Young(new(0, 0.84f, 0.52f), 1.42f).Add(
            Egg(new(0, 0.68f, 0.4f), new(0.15f, 0.15f, 0.12f), light, Bones.Hips),
            Tube(6, fur, new(0, 0.68f, -0.52f, 0.05f, Bones.Tail), new(0, 0.78f, -0.76f, 0.12f, Bones.Tail), new(0, 0.98f, -0.88f, 0.015f, Bones.TailEnd, light))).Bend(OnShortLegs);
    }

    private static Shape DrakePup(Coat coat)
    {
        var features = Tube(6, coat.Main, new(0, 0.83f, 0.66f, 0.1f, Bones.Head), new(0, 0.8f, 0.84f, 0.06f, Bones.Head)).Add(
            CubsEyes(0.09f, 0.895f, 0.715f),
            Spike(new(0.06f, 0.93f, 0.55f), new(0.13f, 1.1f, 0.4f), 0.042f, coat.Light, Bones.Head).Paired());
        // Heights count from long legs here too: the wing's root at 0.82 ends up at 0.623. Glow is
        // called on the tip of the tail alone, and Paired on the wing alone.
        return Beast(coat.Main, coat.Light, 0.2f, 0.066f, ShortNeck, features).Young(new(0, 0.84f, 0.52f), 1.35f).Add(
            Ridge(5, 0.8f, 0.15f, coat.Light),
            Tube(6, coat.Main, new(0, 0.65f, -0.48f, 0.13f, Bones.Hips), new(0, 0.55f, -0.78f, 0.08f, Bones.Tail), new(0, 0.5f, -1.1f, 0.025f, Bones.TailEnd)),
            Spike(new(0, 0.5f, -1.06f), new(0, 0.56f, -1.26f), 0.07f, coat.Gem, Bones.TailEnd).Glow(),
            Wing(new(0.14f, 0.82f, 0.2f), new(0.4f, 1.1f, 0.15f), 0.5f, coat.Main, coat.Light).Paired()).Bend(OnShortLegs);
    }

    private static Shape BatPup(Coat coat)
    {
        var half = Wing(new(0.12f, 1.38f, 0), new(0.42f, 1.5f, 0.05f), 0.5f, coat.Main, coat.Light).Add(
            Spike(new(0.1f, 1.6f, 0.08f), new(0.2f, 1.9f, 0.05f), 0.09f, coat.Main, Bones.Head),
            Spike(new(0.035f, 1.45f, 0.25f), new(0.035f, 1.38f, 0.26f), 0.016f, Ivory, Bones.Head),
            Spike(new(0.07f, 1.14f, -0.05f), new(0.1f, 0.98f, -0.1f), 0.045f, Dark, Bones.Tail));
        // Pieces on the middle line join after Paired, which would otherwise double them. CubsEyes
        // comes paired already.
        return half.Paired().Add(
            Egg(new(0, 1.26f, 0), new(0.17f, 0.19f, 0.16f), coat.Main, Bones.Hips),
            Egg(new(0, 1.25f, 0.06f), new(0.12f, 0.14f, 0.12f), coat.Light, Bones.Hips),
            Egg(new(0, 1.53f, 0.08f), new(0.2f, 0.17f, 0.18f), coat.Main, Bones.Head),
            CubsEyes(0.08f, 1.56f, 0.245f));
    }

    private static Shape WispPup(Coat coat)
    {
        var flame = Tube(8, coat.Main, new(0, 0.82f, -0.24f, 0.01f, Bones.Tail, coat.Light), new(0, 1.05f, -0.08f, 0.14f, Bones.Tail, coat.Light), new(0, 1.3f, 0, 0.28f, Bones.Hips), new(0, 1.54f, 0, 0.25f, Bones.Head), new(0, 1.72f, -0.04f, 0.12f, Bones.Head), new(0, 1.95f, -0.16f, 0.01f, Bones.Head)).Glow();
        // Tied to the wing bones, so the beat that Flap gives to wings and tips waves the hands.
        var hands = Egg(new(0.4f, 1.32f, 0.06f), new(0.07f), coat.Main, Bones.WingR, 0).Add(Egg(new(0.56f, 1.46f, 0), new(0.04f), coat.Gem, Bones.WingTipR, 0)).Glow();
        // The eyes join after Glow, which is meant for flame and hands only.
        return flame.Add(CubsEyes(0.1f, 1.47f, 0.25f), hands.Paired());
    }

    private static Shape Bunny(Coat coat)
    {
        var (fur, light) = (coat.Main, coat.Light);
        // The ears are tied to Head and nod with it. Feet and paws below are tied to Hips, as Hop
        // turns no bone but the head.
        var half = Tube(6, fur, new(0.08f, 0.7f, 0, 0.05f, Bones.Head), new(0.13f, 0.92f, -0.03f, 0.075f, Bones.Head), new(0.17f, 1.16f, -0.1f, 0.012f, Bones.Head)).Add(
            Tube(4, light, new(0.085f, 0.74f, 0.035f, 0.025f, Bones.Head), new(0.135f, 0.92f, 0.025f, 0.045f, Bones.Head), new(0.165f, 1.08f, -0.04f, 0.006f, Bones.Head)),
            Egg(new(0.15f, 0.05f, 0.16f), new(0.085f, 0.055f, 0.16f), fur, Bones.Hips),
            Egg(new(0.12f, 0.24f, 0.2f), new(0.05f, 0.08f, 0.05f), fur, Bones.Hips, 0));
        return half.Paired().Add(
            Egg(new(0, 0.24f, -0.03f), new(0.25f, 0.24f, 0.26f), fur, Bones.Hips),
            Egg(new(0, 0.23f, 0.1f), new(0.17f, 0.17f, 0.15f), Color.Mix(fur, Color.White, 0.6f), Bones.Hips),
            Egg(new(0, 0.22f, -0.3f), new(0.09f), Color.White, Bones.Hips, 1),
            Egg(new(0, 0.58f, 0.06f), new(0.22f, 0.19f, 0.2f), fur, Bones.Head, 2),
            Egg(new(0, 0.52f, 0.21f), new(0.09f, 0.06f, 0.06f), Color.White, Bones.Head),
            Egg(new(0, 0.55f, 0.27f), new(0.026f, 0.02f, 0.016f), light, Bones.Head, 0),
            CubsEyes(0.1f, 0.615f, 0.225f)).Shade(0, 0.5f, 0.82f);
    }

    private static Shape Beetle(Coat coat)
    {
        var (shell, dark) = (coat.Main, coat.Light);
        // The feelers are tied to ArmR, which Scuttle turns even at effort 0, so they stir while
        // the beetle stands.
        var half = CrawlersLegs(dark, dark, 0.42f, 0.6f).Add(
            Egg(new(0.15f, 0.47f, -0.1f), new(0.2f, 0.19f, 0.36f), shell, Bones.Hips, 2),
            Tube(4, dark, new(0.06f, 0.52f, 0.45f, 0.014f, Bones.ArmR), new(0.16f, 0.68f, 0.56f, 0.01f, Bones.ArmR), new(0.2f, 0.72f, 0.66f, 0.028f, Bones.ArmR, coat.Gem)));
        // Here coat.Light colours legs, belly and head, and coat.Main the shell and the horn.
        // Passing white to CubsEyes turns its spark dark, which keeps the eyes visible on that
        // head.
        return half.Paired().Add(
            Egg(new(0, 0.38f, -0.06f), new(0.27f, 0.14f, 0.36f), dark, Bones.Hips),
            Egg(new(0, 0.42f, 0.36f), new(0.19f, 0.16f, 0.17f), dark, Bones.Head, 2),
            Tube(6, shell, new(0, 0.52f, 0.42f, 0.05f, Bones.Head), new(0, 0.66f, 0.56f, 0.04f, Bones.Head), new(0, 0.86f, 0.58f, 0.004f, Bones.Head)),
            Egg(new(0, 0.66f, -0.12f), new(0.045f), coat.Gem, Bones.Hips, 0).Glow(),
            CubsEyes(0.1f, 0.45f, 0.49f, Color.White));
    }

    /// <summary>Large and dark with a spark, or the other way round on a dark face.</summary>
    private static Shape CubsEyes(float apart, float height, float ahead, Color? ball = null) => Egg(new(apart, height, ahead), new(0.036f, 0.048f, 0.026f), ball ?? Dark, Bones.Head)
        .Add(Egg(new(apart + 0.006f, height + 0.018f, ahead + 0.02f), new(0.014f), ball is null ? Color.White : Dark, Bones.Head, 0))
        .Paired();
}
