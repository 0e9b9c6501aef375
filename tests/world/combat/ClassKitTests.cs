/*
 * Plays a whole bout against one monster and compares the hits that the client shows with the
 * health that was really lost. Play runs the steps in a fixed order on one shared Sparring: combo,
 * four skills, evade, blows while running, and the kill at the end, since no later step could use
 * a dead monster. Combo and UseSkill close with Settle, which compares the Shown and Taken lists
 * and empties them, so a step that leaves hits behind would spoil the next comparison. The same
 * path is walked once for each class and once more with the Blader at a coarse frame.
 */
using System.Numerics;
using Engine;
using static AIStateTypes;

namespace Tests;

/// <summary>Each class plays its combo, its four skills and its evade by keys, against the real server.</summary>
public class ClassKitTests
{
    /// <summary>
    /// Compared with a level's SkillIndex in StrikeWhileRunning, where these two get a second
    /// strike, at 60 degrees and close by.
    /// </summary>
    private const int ArrowRain = 141013, Meteor = 142014;

    /// <summary>What each of the four skills must do to a light monster, beyond its damage and the states of its row.</summary>
    private static readonly Dictionary<E_CHARACTER_INDEX, AIStateTypes[]> Reactions = new()
    {
        [E_CHARACTER_INDEX.ARCHER] = [None, KnockBack, None, None],
        [E_CHARACTER_INDEX.MAGE] = [None, None, None, KnockDown],
        [E_CHARACTER_INDEX.GUARDIAN] = [Stun, KnockBack, None, KnockDown],
        [E_CHARACTER_INDEX.TITAN] = [Airborne, None, KnockBack, Stun],
        [E_CHARACTER_INDEX.BLADER] = [None, None, None, Airborne],
        [E_CHARACTER_INDEX.WARRIOR] = [None, KnockDown, None, Airborne],
    };

    /// <summary>
    /// Taken from the keys of Reactions, so a new row there is also a new test case.
    /// </summary>
    public static TheoryData<E_CHARACTER_INDEX> Classes => [.. Reactions.Keys];

    [Theory]
    [MemberData(nameof(Classes))]
    public void Every_blow_lands_as_it_is_shown(E_CHARACTER_INDEX kind) => Walk.Run(Kit, $"{kind}");

    [Fact]
    public void No_blow_is_lost_at_ten_frames_a_second() => Walk.Run(SlowFrames);

    private static void Kit(string kind)
    {
        // The class comes in as text and is parsed back to its enum value. It also becomes part of
        // the name, so that each class has one of its own.
        using var bout = new Sparring(Enum.Parse<E_CHARACTER_INDEX>(kind), $"Kit{kind}");
        Play(bout, Reactions[Enum.Parse<E_CHARACTER_INDEX>(kind)]);
    }

    private static void SlowFrames()
    {
        using var bout = new Sparring(E_CHARACTER_INDEX.BLADER, nameof(SlowFrames), WalkSetup.Unseen);
        // A frame of 0.1 seconds means ten frames a second, so several blows of one skill can fall
        // into the same frame.
        bout.Walk.Frame = 0.1;
        Play(bout, Reactions[E_CHARACTER_INDEX.BLADER]);
    }

    private static void Play(Sparring bout, AIStateTypes[] reactions)
    {
        // The bout has to meet its monster first, for the targeting below and all later steps use
        // bout.Monster.
        bout.Meet();

        // Or a skill may be aimed at another monster that strolls by.
        ((PlayerController)bout.Player.Controllers.BController).ManualTargeting(bout.Monster);
        Combo(bout);
        for (var slot = 0; slot < reactions.Length; slot++)
            UseSkill(bout, slot, reactions[slot]);
        Dodge(bout);
        StrikeWhileRunning(bout);
        Kill(bout);
    }

    /// <summary>Under two shields, whose shares add up.</summary>
    private static void Combo(Sparring bout)
    {
        // The states are applied on the server, which works out the damage. Settle then shows
        // whether the client arrives at the same reduced numbers.
        bout.OnServer(static (player, _) =>
        {
            var world = player.Host.World;
            foreach (var shield in (int[])[149007, 190004])
                world.Get<States>().Apply(player, world.Tables.Find<StateData>(shield)!, player);
        });
        // The key stays down until the fourth blow begins. The message is a function, so it names
        // the state at the moment of failure and not the one at the start.
        bout.Walk.Hold(Key.Space, () => bout.Walk.Await(
            () => bout.PlayerState == Attack4, () => $"the fourth blow after {bout.PlayerState}", seconds: 6));
        // The state Attack4 only says that the fourth blow has begun. Its hit may be shown later,
        // so the hits are awaited separately.
        bout.Walk.Await(() => bout.Shown.Count(hit => hit.Victim == bout.Monster.ActorID) >= 4, "four hits", seconds: 3);
        Keep(bout, "Combo");
        Settle(bout, allowsTicks: false);
    }

    private static void UseSkill(Sparring bout, int slot, AIStateTypes reaction)
    {
        // Slots count from 0, while keys and states count from 1: slot 2 is Digit3 and Skill03.
        // Both sums rely on the enum values following one another.
        var (walk, monster, level) = (bout.Walk, bout.Monster, bout.Skills.SkillLevelDatas[slot]);
        var states = level.ActiveStateIndices.Select(index => StateDataTable.instance.GetItemFromPool(index)!).ToArray();
        var key = Key.Digit1 + (short)slot;
        bout.Face();
        // Taken before the blow, because the push and the flight are measured from here.
        var (place, height) = (monster.Owner.Position, monster.BaseObject!.Position.Y);

        bout.Begin(key, Skill01 + slot);
        // The expectations are awaited one after another, each for up to 3 seconds. A condition
        // that does not apply to this skill, such as a hit from a skill without damage, is true at
        // once.
        Expect(() => level.Damage == 0 || bout.Shown.Exists(hit => hit.Victim == monster.ActorID), "a hit");
        Expect(() => reaction == None || monster.CompareAIState(reaction), $"{reaction}");
        Expect(() => reaction != KnockBack || Vector3.Distance(place, monster.Owner.Position) > 0.7f, "a push");
        Expect(() => reaction != Airborne || monster.BaseObject.Position.Y > height + 0.7f, "a flight");
        // A good state is looked for on the player, every other one on the monster.
        Expect(() => states.All(state => Holds(state.BuffType == E_STATE_BUFF_TYPE.GOOD ? bout.Player : monster, state)), "its states");
        Keep(bout, $"Skill{slot + 1}");

        // The key is pressed again while the skill cools down, and the skill must not start. The
        // timer counts the elapsed time upwards: with a cooldown of 10 seconds it has to lie
        // between 0.2 and 9, so it runs and is not nearly over.
        bout.AwaitRest();
        walk.Hold(key, seconds: 0.2);
        Assert.NotEqual(Skill01 + slot, bout.PlayerState);
        Assert.InRange(bout.Skills.SkillCoolDownTimeCurrent[slot], 0.2f, level.CoolDown - 1);

        // The states have to end before Settle, or their late ticks would fall into the count of
        // the next skill.
        walk.Await(() => monster.Controllers.StateController.StateInfoList.Count == 0, "the end of its states", seconds: 10);
        var blows = Settle(bout, allowsTicks: states.Any(static state => state.WorkType == E_STATE_WORK.DOT_DAMAGE));
        // With a share of 0.25, four blows make 1.0 and pass, while a fifth makes 1.25 and fails.
        // The 0.05 leaves room for rounded shares.
        Assert.True(blows * ShareOf(level.SkillIndex) < 1.05f, $"{blows} blows of skill {level.SkillIndex} are more than it promises");
        Expect(() => monster.LivingData.MoveLock.IsUnlock && !monster.Controllers.MovingController.IsOnAir, "the monster's recovery");

        void Expect(Func<bool> condition, string what) => walk.Await(condition, () => $"{what} of skill {level.SkillIndex}", seconds: 3);
    }

    private static void Dodge(Sparring bout)
    {
        var place = bout.Player.Owner.Position;

        // Over open ground and away from the monster: a post or a body would stop him.
        var ways = Enumerable.Range(0, 12).Select(static hour => Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new(0, hour * 30, 0))));
        // Of twelve directions, 30 degrees apart, the open one with the smallest dot product
        // points most directly away from the monster. If none is open, MinBy throws and the test
        // fails here.
        var way = ways.Where(IsOpen).MinBy(way => Vector3.Dot(way, bout.Monster.Owner.Position - place));
        bout.Player.Controllers.LivingObjectUtilityController.LookAtDir(way);
        bout.Begin(Key.Digit5, Evade);
        // Asked directly after the evade has begun, so the answer has to be no while he is still
        // in it.
        Assert.False(bout.Monster.Controllers.DamageController.AttackProcessBegin(bout.Player, null));
        bout.AwaitRest();
        Assert.InRange(Vector3.Distance(place, bout.Player.Owner.Position), 2, 7);
        Assert.InRange(bout.Skills.EvadeCoolDownTimeCurrent, 0.1f, bout.Skills.EvadeCoolDownTimeMax - 1);

        // Tests a point every 0.2 up to a distance of 4. Each must have ground whose nearest point
        // lies less than 0.05 to the side; the height does not count.
        bool IsOpen(Vector3 way) => Enumerable.Range(1, 20).Select(step => place + way * (step * 0.2f)).All(static point =>
            Navigation.FindNearest(point, 1, -1, out var ground) && ((ground - point) with { Y = 0 }).Length() < 0.05f);
    }

    /// <summary>Whoever steers aims at nobody, and yet strikes the one he runs at.</summary>
    private static void StrikeWhileRunning(Sparring bout)
    {
        const float Far = 5;
        var (walk, monster, place) = (bout.Walk, bout.Monster, bout.Player.Owner.Position);
        // Slot -1 stands for the plain attack, which has its own list of levels. Attacks without
        // damage or with a reach below Far are left out, since they could not hit at that
        // distance.
        for (var slot = -1; slot < bout.Skills.SkillLevelDatas.Count; slot++)
        {
            var level = slot < 0 ? bout.Skills.AttackLevelDatas[0] : bout.Skills.SkillLevelDatas[slot];
            if (level.IsNull || level.Damage == 0 || level.Distance < Far)
                continue;

            // Between two directions of the keys.
            Strike(slot, angle: 22, Far);

            // What falls from the sky also finds the one whom he runs past.
            if (level.SkillIndex is ArrowRain or Meteor)
                Strike(slot, angle: 60, distance: 2);
        }
        // Undoes what Bystanders.Pin switched off, so that the monster moves by itself again in
        // Kill.
        monster.Controllers.BController.Enabled = monster.Owner.Get<NavigationAgent>()!.Enabled = true;

        void Strike(int slot, float angle, float distance)
        {
            // The cooldowns are kept on both sides. If only one were cleared, the client would not
            // begin the skill or the server would refuse it.
            bout.OnServer(static (player, _) => player.Cooldowns.Clear());
            bout.Skills.InitSkillCoolDownTime();
            bout.Player.Controllers.BController.API_SetPosition(place);

            // The ground falls a little.
            Bystanders.Pin(monster, place + Vector3.Transform(new(0, -0.2f, distance), Angles.ToRotation(new(0, Camera.Main!.Owner.WorldAngles.Y + angle, 0))));
            // Without this an earlier hit on the monster would fulfil the wait below at once.
            bout.Shown.Clear();
            // The attack key is tapped while W is still down, so he is steering until the hit has
            // been shown.
            walk.Hold(Key.W, () =>
            {
                walk.Hold(slot < 0 ? Key.Space : Key.Digit1 + (short)slot, seconds: 0.1);
                walk.Await(() => bout.Shown.Exists(hit => hit.Victim == monster.ActorID), () => $"a hit of skill {slot + 1} at {angle} degrees in running", seconds: 2);
            });
            bout.AwaitRest();
        }
    }

    /// <summary>The last blow pushes it uphill or down, and there it lies on the ground.</summary>
    private static void Kill(Sparring bout)
    {
        bout.Face();
        // With one point of health left, the next blow kills, whatever its damage.
        bout.SetHealth(bout.Monster.ActorID, 1);
        bout.Walk.Hold(Key.Space, () => bout.Walk.Await(bout.Monster.IsDie, "the last blow", seconds: 6));
        bout.Walk.StepSeconds(1.5);
        var place = bout.Monster.Owner.Position;
        // The search for the ground starts one unit above the body. The body may then lie at most
        // 0.2 above or below what is found.
        Assert.True(MovingController.GetGroundPosition(out var ground, place + Vector3.UnitY));
        Assert.InRange(place.Y - ground.Y, -0.2f, 0.2f);
    }

    private static bool Holds(LivingObject actor, StateData state) => actor.Controllers.StateController.Contains(0, 0, state.Index);

    private static void Keep(Sparring bout, string name)
    {
        bout.Walk.StepSeconds(0.06);
        bout.Walk.Keep(name);
    }

    /// <summary>How much of the skill's damage one blow does. All of a skill do as much.</summary>
    private static float ShareOf(int skill)
    {
        var functions = SkillDataTable.instance.RuntimeSkillTriggerHandler.TriggerFunctionTable!;
        // Walks through the pairs from (0, 0) to (9, 9): place 37 asks for 3 and 7. Pairs without
        // a function count as 0, so the maximum finds the share wherever it stands.
        return Enumerable.Range(0, 100).Max(place => functions.GetFunction(skill, place / 10, place % 10)?.DamageRatio ?? 0);
    }

    /// <summary>Waits for the last projectile and report, compares what was shown with what each has lost, and counts the monster's blows.</summary>
    private static int Settle(Sparring bout, bool allowsTicks)
    {
        bout.AwaitRest();
        bout.Walk.StepSeconds(1.5);
        // The monster may strike at any moment, so a blow can be in one list and not yet in the
        // other. That is why the player's lists get a short time to agree.
        bout.Walk.Await(
            () => Of(bout.Shown, bout.Player).SequenceEqual(Of(bout.Taken, bout.Player)), "the same damage to the player", seconds: 0.3);
        var (shown, taken) = (Of(bout.Shown, bout.Monster), Of(bout.Taken, bout.Monster));
        // Ticks are lost health that is not among the shown hits. With 120, 120 shown and 120, 15,
        // 120 taken, the filter drops the 15 and the lists agree. Where no ticks are allowed,
        // every loss must have been shown, in the same order.
        Assert.Equal(shown, allowsTicks ? taken.Where(shown.Contains) : taken);
        bout.Shown.Clear();
        bout.Taken.Clear();
        return shown.Length;

        static uint[] Of(List<(uint Victim, uint Damage)> hits, LivingObject victim) =>
            [.. hits.Where(hit => hit.Victim == victim.ActorID).Select(static hit => hit.Damage)];
    }
}
