/*
 * Puts together the named clips of six classes. Each method shapes a guard out of Ready, builds a
 * combo of four blows from it, and lists the basics, the awakened combos and the skills made from
 * that guard. Basics names the combo Attack1 to Attack4, and Awakened fits its own blows to the
 * lengths of that same combo. So a change to the length of a combo blow also changes the awakened
 * blows at the same step.
 */
using static Modeller.Blows;

namespace Modeller;

/// <summary>Each class's guard, combo, evade and skills, by the names that the rows of its skills give as their clips.</summary>
public static class ClassMoves
{
    /// <summary>
    /// A change here reaches the guards of all six classes, save for what each replaces: Archer,
    /// for one, sets its own Twist and both arms.
    /// </summary>
    private static readonly Stance Ready = Moves.Ready;

    public static (string, Move)[] Archer()
    {
        var guard = Ready with { Twist = 34, Left = new(52, 30, -25, -8, 32), Right = new(70, 70) };
        // Awakened looks up combo[step], so a set may not have more blows than this: a fifth would
        // run past the array. A combo blow of 0.9 s against an awakened one of 1.2 s gives a
        // factor of 0.75. The stretch comes last, so it evens out whatever Leaping or Spun do to a
        // length.
        Move[] combo = [Shoot(guard, 0.24f), Shoot(guard, 0.22f, crouch: 0.16f), Shoot(guard, 0.24f), Shoot(guard, 0.45f, crouch: 0.36f)];
        return
        [
            .. Basics(guard, Roll(guard), combo),
            .. Awakened("1", combo, Leaping(Shoot(guard, 0.24f), 0.3f), Shoot(guard, 0.22f, crouch: 0.3f), Spun(Shoot(guard, 0.24f)), Shoot(guard.Lunge(), 0.45f, crouch: 0.3f)),
            .. Awakened("2", combo, Spun(Shoot(guard, 0.24f, crouch: 0.2f)), Leaping(Shoot(guard, 0.24f)), Shoot(guard, 0.22f, crouch: 0.36f), Leaping(Shoot(guard, 0.45f), 0.8f)),
            .. Awakened("3", combo, Leaping(Shoot(guard, 0.24f)), Leaping(Spun(Shoot(guard, 0.24f)), 0.4f), Spun(Shoot(guard, 0.24f, crouch: 0.3f)), Leaping(Spun(Shoot(guard, 0.45f)), 1)),
            ("FanShot", Shoot(guard, 0.4f, crouch: 0.24f)),
            ("PiercingArrow", Shoot(guard.Lunge(), 0.7f, crouch: 0.3f)),
            ("ArrowRain", Shoot(guard, 0.5f, up: 58)),
            ("ThornSnare", Vault(guard)),
        ];
    }

    public static (string, Move)[] Mage()
    {
        var guard = Ready.Low(0.03f) with { Lean = 2, Right = new(58, 76, -48, -12), Left = new(60, 84, -120) };
        // The left punch comes first, second and third in the three awakened sets, and takes its
        // length from the blow at that step here. In the first set it therefore lasts as long as a
        // Cast, not as this Punch.
        Move[] combo = [Cast(guard, 0.24f), Punch(guard, isLeft: true, wrist: -160), Cast(guard, 0.24f), Cast(guard, 0.45f)];
        return
        [
            .. Basics(guard, Glide(guard), combo),
            .. Awakened("1", combo, Punch(guard, isLeft: true, wrist: -160), Cast(guard, 0.24f), Spun(Cast(guard, 0.24f)), Summon(guard, 0.45f, wrist: 75)),
            .. Awakened("2", combo, Spun(Cast(guard, 0.24f)), Punch(guard, isLeft: true, wrist: -160), Leaping(Cast(guard, 0.24f), 0.3f), Leaping(Cast(guard, 0.45f), 0.7f)),
            .. Awakened("3", combo, Leaping(Cast(guard, 0.24f), 0.4f), Leaping(Spun(Cast(guard, 0.24f)), 0.4f), Punch(guard, isLeft: true, wrist: -160), Leaping(Summon(guard, 0.45f, wrist: 75), 0.9f)),
            ("Fireball", Cast(guard, 0.6f)),
            ("FrostRing", Summon(guard, 0.5f, wrist: 75)),
            ("FlameBreath", Cast(guard, 0.35f, pulses: 3)),
            ("Meteor", Summon(guard, 0.8f, wrist: 75)),
        ];
    }

    public static (string, Move)[] Guardian()
    {
        var guard = Ready with { Twist = 24, Left = new(46, 80, -90, -10, -32) };
        // The bash, the charge and the bulwark share this stance. ShieldBash gives it two keys, at
        // 0.37 and 0.6, which holds it for 0.23 s, and triggers at 0.34, just before the shield
        // arrives. Bulwark likewise triggers at 0.38 for its key at 0.4.
        var behindShield = guard.Lunge(0.24f) with { Twist = 30, Lean = 22, Left = new(8, 70, -90, 0, -48) };
        Move[] combo = [Cut(guard, 50), Cut(guard, -75), Punch(guard, wrist: -22), Smash(guard)];
        return
        [
            .. Basics(guard, Roll(guard), combo),
            .. Awakened("1", combo, Punch(guard, wrist: -22), Cut(guard, 80), Cut(guard, -60), Smash(guard, jump: 0.4f)),
            .. Awakened("2", combo, Cut(guard, -80), Punch(guard, isLeft: true), Spun(Cut(guard, 90)), Smash(guard, jump: 0.7f)),
            .. Awakened("3", combo, Spun(Cut(guard, 80)), Punch(guard, isLeft: true), Leaping(Punch(guard, wrist: -22), 0.35f), Smash(guard, jump: 1.1f)),
            ("ShieldBash", Move.From(guard, 0.9f, (0.25f, guard.Low(0.14f, -0.14f) with { Twist = -35 }), (0.37f, behindShield), (0.6f, behindShield)).Triggers(0.34f)),
            ("Charge", Charge(guard, behindShield, behindShield with { Lean = 8 })),
            ("Bulwark", Move.From(guard, 1, (0.25f, guard with { Left = new(-30, 70, -90, 10, -50) }), (0.4f, behindShield.Low(0.36f)), (0.75f, behindShield.Low(0.34f))).Triggers(0.38f)),
            ("Judgement", Summon(guard, 0.65f, wrist: -35)),
        ];
    }

    public static (string, Move)[] Titan()
    {
        var guard = Ready.Low(0.11f).Both(new(48, 104, -135, -18)) with { Lean = 12 };
        // Each Smash of this class gets a wrist of -90, so pass it to a new one as well. The
        // awakened jumps grow from 0.4 to 1.1, yet all are fitted to the length of the plain Smash
        // here.
        Move[] combo = [Punch(guard, isLeft: true), Punch(guard), Punch(guard, isLeft: true, tilt: -60), Smash(guard, wrist: -90)];
        return
        [
            .. Basics(guard, Glide(guard), combo),
            .. Awakened("1", combo, Punch(guard), Punch(guard, isLeft: true), Uppercut(guard), Smash(guard, jump: 0.4f, wrist: -90)),
            .. Awakened("2", combo, Uppercut(guard), Punch(guard, isLeft: true, tilt: -60), Spun(Punch(guard)), Smash(guard, jump: 0.7f, wrist: -90)),
            .. Awakened("3", combo, Spun(Punch(guard, tilt: 60)), Uppercut(guard), Leaping(Punch(guard, isLeft: true), 0.35f), Smash(guard, jump: 1.1f, wrist: -90)),
            ("Uppercut", Uppercut(guard)),
            ("Fissure", Smash(guard, wrist: -90).Stretched(1.1f)),
            ("BearRoar", Roar(guard)),
            ("Landslide", Smash(guard, jump: 1.5f, wrist: -90).Stretched(1.25f)),
        ];
    }

    public static (string, Move)[] Blader()
    {
        var guard = Ready.Low(0.13f) with { Lean = 14, Right = new(84, 40, -85, -28, 20), Left = new(55, 70, -95, -14) };
        // Both gives the two arms the same angles. Lean and Twist are set last, so they hold
        // whatever Lunge has made of them.
        var crossed = guard.Lunge(0.28f).Both(new(-95, 8, -20, 100)) with { Lean = 30, Twist = 0 };
        // The factor of 0.8 carries over to the awakened blows of the first three steps. Skills
        // bypass Awakened: WindBlade lasts 1.4 times a plain Cut.
        Move[] combo = [Cut(guard, 55).Stretched(0.8f), Cut(guard, 55, isLeft: true).Stretched(0.8f), Cut(guard, -85).Stretched(0.8f), Whirl(guard, 1, hop: 0.3f)];
        return
        [
            .. Basics(guard, Glide(guard), combo),
            .. Awakened("1", combo, Cut(guard, -80), Cut(guard, 80, isLeft: true), Spun(Cut(guard, 60)), Whirl(guard, 1, hop: 0.5f)),
            .. Awakened("2", combo, Spun(Cut(guard, -80)), Cut(guard, 80, isLeft: true), Leaping(Cut(guard, 60), 0.35f), Leaping(Whirl(guard, 1, hop: 0.4f), 0.4f)),
            .. Awakened("3", combo, Leaping(Spun(Cut(guard, -70)), 0.3f), Cut(guard, 10, isLeft: true), Spun(Cut(guard, -80)), Leaping(Whirl(guard, 1, hop: 0.5f), 0.8f)),
            ("GaleDash", Charge(guard, Rush(guard), crossed)),
            ("WindBlade", Cut(guard, 90).Stretched(1.4f)),
            ("BladeDance", Flurry(guard, 5)),
            ("Tornado", Whirl(guard, 2, hop: 0.7f)),
        ];
    }

    public static (string, Move)[] Warrior()
    {
        var guard = Ready.Low(0.1f) with { Right = new(72, 50, -130, -6, 48) };
        // The factor of 1.15 slows the first three steps of all five awakened sets too. The grade
        // goes into the clip name as it stands, so "2B" gives Awakened2B_1 to Awakened2B_4.
        Move[] combo = [Cut(guard, 45).Stretched(1.15f), Cut(guard, -80).Stretched(1.15f), Cut(guard, 90).Stretched(1.15f), Smash(guard, jump: 0.35f)];
        return
        [
            .. Basics(guard, Roll(guard), combo),
            .. Awakened("1", combo, Cut(guard, -80), Cut(guard, 20), Spun(Cut(guard, 90)), Smash(guard, jump: 0.6f)),
            .. Awakened("2", combo, Uppercut(guard), Spun(Cut(guard, 90)), Cut(guard, -80), Smash(guard, jump: 0.9f)),
            .. Awakened("3", combo, Uppercut(guard), Leaping(Spun(Cut(guard, 90)), 0.3f), Cut(guard, -80), Smash(guard, jump: 1.2f)),
            .. Awakened("2B", combo, Cut(guard, 0), Punch(guard, wrist: -22), Cut(guard, 0), Smash(guard)),
            .. Awakened("3B", combo, Cut(guard, -90), Spun(Cut(guard, 0)), Punch(guard, wrist: -22), Smash(guard, jump: 0.5f)),
            ("Whirlwind", Whirl(guard, 3)),
            ("LeapSmash", Smash(guard, jump: 1.4f).Stretched(1.2f)),
            ("WarCry", Roar(guard)),
            ("MagmaCleave", Smash(guard).Stretched(1.3f)),
        ];
    }

    /// <summary>
    /// Steps count from 0 but clip names from 1. The evade is handed in because it differs: Archer,
    /// Guardian and Warrior roll, the others glide.
    /// </summary>
    private static IEnumerable<(string, Move)> Basics(Stance guard, Move evade, params Move[] combo) =>
        [("Idle", Moves.Breathing(guard, 1.8f)), ("Evade", evade), .. combo.Select(static (blow, step) => ($"Attack{step + 1}", blow))];

    /// <summary>The combo of an awakened class. It keeps the pace of the first one, so that it does not strike more often.</summary>
    private static IEnumerable<(string, Move)> Awakened(string grade, Move[] combo, params Move[] blows) =>
        blows.Select((blow, step) => ($"Awakened{grade}_{step + 1}", blow.Stretched(combo[step].Length / blow.Length)));
}
