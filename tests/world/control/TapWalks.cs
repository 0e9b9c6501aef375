/*
 * Drives a hero in a running test world with key presses and checks which AI state a tap or a held
 * key leads to. The public tests hand a private scenario to Walk.Run, some with a hero name or a
 * distance as a string that the scenario parses again. A scenario opens its field or sparring
 * bout, sets the play type in UserDataStorage.BattleInfo where it matters, and then alternates key
 * presses with waits on the controller's state. Its steps build on each other: cooldowns, pinned
 * enemies and the chosen target carry over, so moving a step can change what a later one proves.
 */
using System.Numerics;
using Brask;
using Engine;
using Server;

namespace Tests.World;

/// <summary>Skills and evade, tapped as a person does: in the middle of another blow.</summary>
public class TapWalks
{
    /// <summary>
    /// The position of a key is also the offset from Skill01, so Skills[2] is expected to start
    /// Skill03. The scenarios calculate with this, and the order must stay that of the enum. Digit5
    /// is left out because it evades.
    /// </summary>
    private static readonly Key[] Skills = [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4];

    /// <summary>
    /// The hero travels as the name of the enum member, which Enum.Parse turns back into the value
    /// inside the scenario.
    /// </summary>
    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.MAGE))]
    [InlineData(nameof(E_CHARACTER_INDEX.GUARDIAN))]
    public void A_tap_during_a_skill_evades_also_on_automatic_play(string hero) => Walk.Run(EvadeDragon, hero);

    [Fact]
    public void A_skill_that_is_tapped_during_another_follows_it() => Walk.Run(SkillAfterSkill);

    [Fact]
    public void A_tap_evades_or_helps_the_own_side_also_on_the_way_to_a_chosen_enemy() => Walk.Run(TapOnTheWay);

    private static void TapOnTheWay()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20 }, WalkSetup.Unseen);
        // The cast gives access to ManualTargeting and HasReservedSkill. Scenarios that mostly
        // read the state and the skill cooldowns do without it.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        // The wait below reads this same collection again and again, so it relies on a view that
        // fills as monsters appear, not on a copy.
        var monsters = MonsterManager.instance.MonstersByFieldObjectID.Values;
        walk.Await(() => monsters.Count > 0);
        // The nearest one beyond 15 m leaves a way long enough to be interrupted several times.
        // MinBy gives null if none is that far, and null is also what the scenarios pass to have
        // no chosen enemy.
        controller.ManualTargeting(monsters.Where(monster => DistanceTo(monster) > 15).MinBy(DistanceTo));
        // Space stays down through all the steps inside. The attack it reserves is what he must
        // come back to after each interruption.
        walk.Hold(Key.Space, () =>
        {
            // Move alone could be any walk. Only together with a reserved skill does it mean that
            // he walks up to somebody in order to strike.
            walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to the enemy", seconds: 2);
            walk.Press(Key.Digit5);
            walk.Await(() => controller.AIState == AIStateTypes.Evade, "an evasion", seconds: 1);
            walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to go on", seconds: 2);
            walk.Press(Skills[2]);
            walk.Await(() => controller.AIState == AIStateTypes.Skill03, "a war cry", seconds: 1);

            // Pressed again it only cools down, and does not hold him up.
            walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to go on", seconds: 2);
            walk.Hold(Skills[2], () =>
            {
                walk.StepSeconds(0.3);
                Assert.Equal(AIStateTypes.Move, controller.AIState);
            });

            // The attack that is still held waits for the skill.
            walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to go on", seconds: 2);
            walk.Press(Skills[0]);
            // The wait also ends on a plain attack, so that the assertion after it fails if the
            // held attack came before the tapped skill. Waiting for Skill01 alone would let an
            // attack slip by unnoticed.
            walk.Await(() => controller.AIState is AIStateTypes.Attack or AIStateTypes.Skill01, "a blow", seconds: 6);
            Assert.Equal(AIStateTypes.Skill01, controller.AIState);
        });

        // Automatic play uses no other one first.
        controller.ManualTargeting(null);
        // The "or" belongs to the pattern, so this reads as either idle state, and all four skills
        // ready. If one still cooled down, automatic play could not have chosen it, and the check
        // below would prove less.
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle && Enumerable.Range(0, 4).All(skill => controller.API.IsActiveSkillAvailable(ActiveSkillTypes.Skill01 + skill)), "rest", seconds: 40);
        // The dead are left out here, as the blows before may have killed someone. No step of the
        // walk lies between the switch to automatic play and the key press.
        controller.ManualTargeting(monsters.Where(monster => !monster.IsDie() && DistanceTo(monster) > 12).MinBy(DistanceTo));
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Press(Skills[0]);
        // This compares the numeric values of the enum, so it relies on the attacks and skills
        // lying between Attack and Skill06. Whichever comes first ends the wait, and the next line
        // demands that it is the tapped one.
        walk.Await(() => controller.AIState is >= AIStateTypes.Attack and <= AIStateTypes.Skill06, "a skill", seconds: 6);
        Assert.Equal(AIStateTypes.Skill01, controller.AIState);

        float DistanceTo(MonsterObject monster) => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(12)]
    public void A_held_attack_follows_an_enemy_who_is_chosen_meanwhile(int distance) => Walk.Run(HeldAttack, $"{distance}");

    private static void HeldAttack(string distance)
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Level = 20 }, WalkSetup.Unseen);
        var controller = (PlayerController)walk.Player.Controllers.BController;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        var monsters = MonsterManager.instance.MonstersByFieldObjectID.Values;
        walk.Await(() => monsters.Count > 0);
        var enemy = monsters.Where(static monster => monster.Owner.Active && !monster.IsDie()).MinBy(monster => Vector3.Distance(monster.Owner.Position, walk.Player.Owner.Position))!;
        // He starts 5 or 12 m from the enemy along Z, with nobody chosen yet.
        controller.API_SetPosition(enemy.Owner.Position + new Vector3(0, 0, int.Parse(distance, System.Globalization.CultureInfo.InvariantCulture)));
        walk.Hold(Key.Space, () =>
        {
            walk.Await(() => controller.AIState is >= AIStateTypes.Attack and <= AIStateTypes.Attack4, "a blow", seconds: 2);
            // The enemy is chosen while a blow is under way and Space is still down. No key is
            // pressed anew, so the hit has to come from the held attack.
            controller.ManualTargeting(enemy);
            walk.Await(() => enemy.LivingData.HealthRatio < 1, "a hit", seconds: 5);
        });

        // Of two behind him he strikes the one at his heels, and doesn't run past that one.
        controller.ManualTargeting(null);
        // ToArray fixes the two monsters. As a lazy query the pair would be picked afresh at each
        // use and could change when one dies. First then throws unless a third living one exists.
        var pair = monsters.Where(static monster => monster.Owner.Active && !monster.IsDie()).Take(2).ToArray();
        var third = monsters.First(monster => monster.Owner.Active && !monster.IsDie() && !pair.Contains(monster));
        Bystanders.Remove(walk, pair[0].ActorID, pair[1].ActorID, third.ActorID);
        // The third waits far away until it is pinned close to him further down.
        Bystanders.Pin(third, new(-60, 0, -60));
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
        // The offset is turned by his rotation and subtracted, which puts both behind him. Index 0
        // stands 1.8 m straight behind, index 1 stands 4.3 m behind and 1 m to the side, about 4.4
        // m away.
        foreach (var (index, monster) in pair.Index())
            Bystanders.Pin(monster, walk.Player.Owner.Position - Vector3.Transform(new(index, 0, 1.8f + 2.5f * index), walk.Player.Owner.Rotation));
        // Dash also ends the wait, because it would be the run towards the farther one. The
        // assertion then tells the two apart.
        walk.Hold(Key.Space, () => walk.Await(() => controller.AIState is AIStateTypes.Attack or AIStateTypes.Dash, "a blow", seconds: 1));
        Assert.Equal(AIStateTypes.Attack, controller.AIState);

        // A stone stands between them: he does not run against it, and goes around it to whom he has chosen.
        var behind = pair[1];
        Bystanders.Pin(behind, new(35.9f, 0.5f, 16.1f));
        // Both passes start from the same spot, facing the enemy. With nobody chosen the blow must
        // come within half a second, which leaves no time for a detour. With the enemy chosen he
        // gets 2 seconds to walk around.
        foreach (var isChosen in new[] { false, true })
        {
            walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
            controller.API_SetPosition(new(36.7f, 0.4f, 20.5f));
            walk.Player.Controllers.LivingObjectUtilityController.LookAtPos(behind.Owner.Position);
            controller.ManualTargeting(isChosen ? behind : null);
            walk.Hold(Key.Space, () => walk.Await(() => controller.AIState == AIStateTypes.Attack, "a blow", seconds: isChosen ? 2 : 0.5));
        }
        // This measures the second pass. He was set down about 4.5 m from the enemy, so a distance
        // of at most 3 shows that he really went there.
        Assert.InRange(Vector3.Distance(behind.Owner.Position, walk.Player.Owner.Position), 0, 3);

        // Who turns round with the keys strikes whom he turns to, and not into the air.
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
        controller.ManualTargeting(null);
        controller.API_Warp(new(-7, 1, -4), Vector3.Zero);
        walk.StepSeconds(1);
        // Only the camera's yaw is used, so the direction stays level however far the camera is
        // tilted. The S key runs against it.
        var ahead = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(new(0, Camera.Main!.Owner.WorldAngles.Y, 0)));
        // The nearer enemy stands in front at 1.8 m and the other one 4 m behind. A hit on the
        // farther one therefore shows that the keys decided, not the distance.
        Bystanders.Pin(third, walk.Player.Owner.Position + ahead * 1.8f);
        Bystanders.Pin(behind, walk.Player.Owner.Position - ahead * 4);
        controller.API.LookAtDir(ahead);
        var isStruck = false;
        // The flag only ever goes from false to true, so a hit that falls between two polls is not
        // lost, and a later hit on the other enemy does not erase it.
        walk.Player.Controllers.DamageController.OnAttackEvent += (_, victim, _) => isStruck |= victim == behind;
        walk.Hold(Key.S, () =>
        {
            walk.Hold(Key.Space, seconds: 0.1);
            walk.Await(() => isStruck, "a hit behind him", seconds: 0.6);
        });

        // Who runs from the only one near him is not led back to him by a blow. Who runs around him stays with him.
        foreach (var (side, isLeft) in new[] { (ahead, true), (Vector3.Cross(ahead, Vector3.UnitY), false) })
        {
            walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
            // The other enemy is sent far off, so that the third is the only one near him.
            Bystanders.Pin(behind, new(-60, 0, -60));
            Bystanders.Pin(third, walk.Player.Owner.Position + side * 3.5f);
            walk.Hold(Key.S, () => walk.Hold(Key.Space, seconds: 0.4));
            Assert.Equal(isLeft, Vector3.Distance(third.Owner.Position, walk.Player.Owner.Position) > 3.5f);
        }
    }

    /// <summary>From rest, and in the middle of another skill.</summary>
    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    [InlineData(nameof(E_CHARACTER_INDEX.MAGE))]
    public void A_tap_leads_up_to_a_chosen_enemy_before_the_blow(string hero) => Walk.Run(WalkUpFirst, hero);

    private static void WalkUpFirst(string hero)
    {
        using var bout = new Sparring(Enum.Parse<E_CHARACTER_INDEX>(hero), $"WalkUp{hero}", WalkSetup.Unseen);
        bout.Meet();
        var (walk, enemy, controller) = (bout.Walk, bout.Monster, (PlayerController)bout.Player.Controllers.BController);
        // The enemy must keep its place, since each tap below is measured from where it stands.
        enemy.LivingData.MoveLock.Lock(MoveLockType.Hold, true);
        // The cases are a plain attack and a skill from afar, the skill from a middle distance,
        // the skill tapped during another one, and an attack where an evasion covers the rest of
        // the way. That last one starts 3 m beyond the attack's reach, so that one evasion is
        // enough.
        Tap(Key.Space, ActiveSkillTypes.Attack1, metres: 16);
        Tap(Skills[1], ActiveSkillTypes.Skill02, metres: 16);
        Tap(Skills[1], ActiveSkillTypes.Skill02, metres: 6);
        Tap(Skills[1], ActiveSkillTypes.Skill02, metres: 16, during: Skills[0]);
        Tap(Key.Space, ActiveSkillTypes.Attack1, metres: ReachOf(ActiveSkillTypes.Attack1) + 3, evades: true);

        // A stone stands between them. He shoots over it from where he stands, and goes around it before he leaps.
        Bystanders.Pin(enemy, new(-9.8f, 1.43f, -2.1f));
        // Hits from the taps above would otherwise satisfy the wait for a hit at the end at once.
        bout.Shown.Clear();
        var leaps = hero == nameof(E_CHARACTER_INDEX.WARRIOR);
        Tap(Skills[leaps ? 1 : 0], leaps ? ActiveSkillTypes.Skill02 : ActiveSkillTypes.Skill01, metres: 5.5f);
        // Tap sets him down at exactly this spot. More than 1 m away from it means that he walked
        // or leaped, which is demanded of the warrior and forbidden to the others.
        Assert.Equal(leaps, Vector3.Distance(bout.Player.Owner.Position, enemy.Owner.Position + new Vector3(0, 0, 5.5f)) > 1);
        walk.Await(() => bout.Shown.Exists(hit => hit.Victim == enemy.ActorID), "a hit", seconds: 2);

        // Sets him down at the given distance, waits for rest, presses the key and checks that the
        // blow begins within its reach. With during, the key is pressed in the middle of that
        // first skill. With evades, he evades on the way. The enemy is dropped at the start and
        // chosen again only just before the press.
        void Tap(Key key, ActiveSkillTypes skill, float metres, Key? during = null, bool evades = false)
        {
            if (controller.ManualTarget.Exists())
                controller.ManualTargeting(null);
            controller.API_SetPosition(enemy.Owner.Position + new Vector3(0, 0, metres));
            // Skill01 has to be ready in each case, because it serves as the first skill when
            // during is set.
            walk.Await(() => controller.AIState == AIStateTypes.StandIdle && IsReady(skill) && IsReady(ActiveSkillTypes.Skill01), "rest", seconds: 30);
            if (during is { } first)
            {
                walk.Press(first);
                walk.Await(() => controller.AIState == AIStateTypes.Skill01, "the first skill", seconds: 1);
            }
            controller.ManualTargeting(enemy);
            walk.Press(key);
            if (evades)
            {
                walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to the enemy", seconds: 1);
                walk.Press(Key.Digit5);
                walk.Await(() => controller.AIState == AIStateTypes.Evade, "an evasion into reach", seconds: 1);
            }
            // The first skill's key is pressed again on the way, while that skill cools down. It
            // must not push out the skill that is reserved.
            if (during is { } cooling)
            {
                walk.Await(() => controller.HasReservedSkill && controller.AIState == AIStateTypes.Move, "the way to the enemy", seconds: 2);
                walk.Press(cooling);
            }
            walk.Await(() => controller.AIState == skill.ToAiStateTypes(), $"{skill} from {metres} m", seconds: 6);
            // Subtracting both radii turns the distance between centres into the gap between
            // bodies. It is taken when the skill's state is first seen, and 0.1 m is allowed on
            // top of the reach.
            Assert.InRange(bout.Distance - enemy.ColliderRadius - bout.Player.ColliderRadius, 0, ReachOf(skill) + 0.1f);
        }

        // The reach comes from the skill data of the bout, so the limits follow when that data
        // changes.
        float ReachOf(ActiveSkillTypes skill) => bout.Skills.GetSkillLevelDataBySkillIndex(bout.Skills.GetSkillByActiveSkilllType(skill)!.Index).DistanceDash;

        bool IsReady(ActiveSkillTypes skill) => controller.API.IsActiveSkillAvailable(skill);
    }

    [Fact]
    public void A_blow_that_heals_the_hero_is_used_where_he_stands() => Walk.Run(HealFromAfar);

    private static void HealFromAfar()
    {
        using var bout = new Sparring(E_CHARACTER_INDEX.TITAN, nameof(HealFromAfar), WalkSetup.Unseen);
        bout.Meet();
        var (walk, enemy, controller) = (bout.Walk, bout.Monster, (PlayerController)bout.Player.Controllers.BController);
        enemy.LivingData.MoveLock.Lock(MoveLockType.Hold, true);
        controller.API_SetPosition(enemy.Owner.Position + new Vector3(0, 0, 16));
        controller.ManualTargeting(enemy);
        walk.Await(() => controller.AIState == AIStateTypes.StandIdle && controller.API.IsActiveSkillAvailable(ActiveSkillTypes.Skill03), "rest", seconds: 30);
        walk.Press(Skills[2]);
        walk.Await(() => controller.AIState == AIStateTypes.Skill03, "the skill", seconds: 1);
        // He was set down 16 m away, so more than 15 shows that he used the skill without walking
        // up first.
        Assert.True(bout.Distance > 15);

        // Before a stone that is all there is between them he does not strike the air, but goes around it.
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
        Bystanders.Pin(enemy, new(-6.97f, -0.19f, -26.96f));
        controller.API_SetPosition(new(-3.39f, -0.18f, -26.13f));
        walk.Hold(Key.Space, () => walk.Await(() => controller.AIState == AIStateTypes.Attack, "a blow", seconds: 4));
        // He started about 3.7 m away, so at most 2.8 shows that he came closer before the blow.
        Assert.InRange(bout.Distance, 0, 2.8f);

        // An enemy to whom no way leads is let go.
        walk.Await(() => controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);
        Bystanders.Pin(enemy, new(21.58f, -0.23f, -57.53f));
        controller.API_SetPosition(new(17.45f, -0.23f, -50.15f));
        // This makes sure that the enemy is still chosen before the press. Otherwise the wait
        // below could be satisfied by a target that was lost earlier.
        Assert.True(controller.ManualTarget.Exists());
        walk.Press(Key.Space);
        walk.Await(() => !controller.ManualTarget.Exists() && controller.AIState == AIStateTypes.Idle, "the end of the way", seconds: 2);
    }

    [Fact]
    public void A_skill_that_is_tapped_during_a_held_combo_is_played_to_its_end() => Walk.Run(SkillInCombo);

    private static void SkillInCombo()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20 }, WalkSetup.Unseen);
        var controller = walk.Player.Controllers.BController;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.Hold(Key.Space, () =>
        {
            // Space is held across all four rounds, so the combo has to start again after each
            // skill. The taps fall 0.15, 0.2, 0.25 and 0.3 seconds after Attack2 is seen, and each
            // skill is used only once, so none has to cool down.
            for (var skill = 0; skill < Skills.Length; skill++)
            {
                walk.Await(() => controller.AIState == AIStateTypes.Attack2, "the combo", seconds: 5);
                walk.StepSeconds(0.15 + 0.05 * skill);
                walk.Press(Skills[skill]);
                walk.Await(() => controller.AIState == AIStateTypes.Skill01 + skill, $"skill {skill + 1}", seconds: 1);
                walk.StepSeconds(0.3);
                // The skill must still run after 0.3 seconds, although the held attack would like
                // to go on.
                Assert.Equal(AIStateTypes.Skill01 + skill, controller.AIState);
            }
        });
    }

    private static void SkillAfterSkill()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.WARRIOR, Level = 20 }, WalkSetup.Unseen);
        var controller = walk.Player.Controllers.BController;
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        // The delays are 0, 0.2 and 0.4 seconds. Each is tried with four pairs, where the last
        // skill is followed by the first again.
        for (var delay = 0.0; delay < 0.5; delay += 0.2)
        {
            for (var first = 0; first < Skills.Length; first++)
            {
                var second = (first + 1) % Skills.Length;
                // Both skills of the pair were used in earlier rounds, so each round has to wait
                // for them. The pattern's "or" covers only the two idle states.
                walk.Await(() => IsReady(first) && IsReady(second) && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "both skills to cool down");
                walk.Press(Skills[first]);
                walk.Await(() => controller.AIState == AIStateTypes.Skill01 + first, "the first skill", seconds: 1);
                walk.StepSeconds(delay);
                walk.Press(Skills[second]);

                // Who hammers his keys also presses one that cools down.
                walk.Press(Skills[first]);
                walk.Await(() => controller.AIState == AIStateTypes.Skill01 + second, $"skill {second + 1} after skill {first + 1}, tapped {delay} s later", seconds: 4);
            }
        }

        // The slowest of them cools down for 22 seconds.
        walk.StepSeconds(1);
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 21));
        // The limit of 3 seconds is far below the longest cooldown, so time alone cannot make them
        // all ready.
        walk.Await(AreAllReady, "a new level to ready the skills", seconds: 3);
        // One skill is used up again before he dies. Without it all would still be ready, and the
        // revival would have nothing to show.
        walk.Press(Skills[2]);
        walk.StepSeconds(1);
        walk.Server.Run(static world =>
        {
            var hero = world.Players[0].Actor!;
            world.Get<Vitals>().Hurt(hero, hero, uint.MaxValue, isShown: false);
        });
        // The blow falls on the server, so the walk waits until the player here is dead as well
        // before the server raises him.
        walk.Await(walk.Player.IsDie, seconds: 1);
        walk.Server.Run(static world => world.Get<Revival>().StandUp(world.Players[0].Actor!, ResurrectPos.CURR_POS, ResurrectCostType.NONE));
        walk.Await(AreAllReady, "a revival to ready the skills", seconds: 5);

        // Who is sent away meanwhile uses the second one first, however long it has waited.
        foreach (var delay in new[] { 0.2, 0.7 })
        {
            walk.Await(() => IsReady(0) && IsReady(1) && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 20);
            walk.Press(Skills[0]);
            walk.Await(() => controller.AIState == AIStateTypes.Skill01, "the first skill", seconds: 1);
            walk.Press(Skills[1]);
            walk.StepSeconds(delay);
            ((PlayerController)controller).GoTo(walk.Player.Owner.Position + new Vector3(-1, 0, 3));
            walk.Await(() => controller.AIState == AIStateTypes.Skill02, "the second skill", seconds: 4);
            walk.Await(() => controller.AIState == AIStateTypes.Move, "the way", seconds: 4);
        }

        // Who still hammers the attack when the last enemy falls to a skill means no other one.
        walk.Await(() => IsReady(0) && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 20);
        walk.Press(Skills[0]);
        walk.StepSeconds(0.2);
        walk.Press(Key.Space);
        // The wait ends at the first state after the skill. If the tapped attack had been kept,
        // that state would not be Idle.
        walk.Await(() => controller.AIState != AIStateTypes.Skill01, "the end of the skill", seconds: 2);
        Assert.Equal(AIStateTypes.Idle, controller.AIState);

        // Who is struck down may tap long before he is up again.
        walk.Await(() => IsReady(0) && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 20);
        // The fall is set directly, without an enemy. The tap comes 0.1 seconds later and must be
        // remembered until he is up.
        walk.Player.SetAiState(AIStateTypes.KnockDown);
        walk.StepSeconds(0.1);
        walk.Press(Skills[0]);
        walk.Await(() => controller.AIState == AIStateTypes.Skill01, "the skill after the fall", seconds: 3);

        // Where no tap can be used yet, the last one counts, but not that of a skill which still cools down.
        walk.Await(() => IsReady(1) && controller.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 20);
        Stuns.Set(walk.Player, ActionLockType.Stun, MoveLockType.Stun, isOn: true);
        // This is the precondition for the last tap below: Skill01 was used just above and must
        // still cool down.
        Assert.False(controller.API.HasCooledDown(ActiveSkillTypes.Skill01));
        // During the stun three taps follow each other. The evasion replaces the second skill as
        // the later one, and the first skill, which cools down, does not replace the evasion. So
        // Evade is what must come out.
        walk.Press(Skills[1]);
        walk.Press(Key.Digit5);
        walk.Press(Skills[0]);
        Stuns.Set(walk.Player, ActionLockType.Stun, MoveLockType.Stun, isOn: false);
        walk.Await(() => controller.AIState == AIStateTypes.Evade, "the evasion after the stun", seconds: 1);

        bool AreAllReady() => Enumerable.Range(0, Skills.Length).All(IsReady);

        // Takes an index that starts at zero: 0 asks for Skill01 and 3 for Skill04.
        bool IsReady(int skill) => controller.API.IsActiveSkillAvailable(ActiveSkillTypes.Skill01 + skill);
    }

    /// <summary>At the boss of the first chapter.</summary>
    private static void EvadeDragon(string hero)
    {
        const int Taps = 4;
        using var walk = Walk.InField(
            new() { Class = Enum.Parse<E_CHARACTER_INDEX>(hero), Level = 9, GearLevel = 14, Map = 1001, Position = new(0, 0.9f, 28) }, WalkSetup.Unseen, $"Evade{hero}");
        foreach (var playType in (BattlePlayType[])[BattlePlayType.Manual, BattlePlayType.Auto])
        {
            UserDataStorage.BattleInfo.PlayType.Value = playType;
            // The four tries run one after the other, with delays of 0, 0.1, 0.2 and 0.3 seconds.
            // Two successes are enough, because the dragon may knock him down before he can evade.
            Assert.InRange(Enumerable.Range(0, Taps).Count(tap => EvadesInSkill(walk, delay: 0.1 * tap)), Taps / 2, Taps);
        }
    }

    /// <summary>False if the dragon has struck him down before.</summary>
    private static bool EvadesInSkill(Walk walk, double delay)
    {
        var controller = walk.Player.Controllers.BController;
        // He is healed before each try, so that the dragon's damage doesn't add up over them.
        walk.Server.Run(static world => Vitals.Heal(world.Players[0].Actor!, uint.MaxValue));
        walk.Await(() => controller.API.IsActiveSkillAvailable(ActiveSkillTypes.Evade), "evade to cool down", seconds: 10);
        // By hand the keys are pressed in turn, so a skill that cools down is passed over for the
        // next. On automatic play he picks a skill himself, and only time has to go on.
        for (var press = 0; !controller.AIState.IsSkill(); press++)
        {
            if (UserDataStorage.BattleInfo.PlayType.Value == BattlePlayType.Manual)
                walk.Press(Skills[press % Skills.Length]);
            else
                walk.Step();
        }

        walk.StepSeconds(delay);
        walk.Hold(Key.Digit5, seconds: 0.05);
        // A knock-down also ends the wait, so that it counts as a failed try and does not stop the
        // test.
        walk.Await(() => controller.AIState is AIStateTypes.Evade or AIStateTypes.KnockDown, "an evasion", seconds: 2);
        return controller.AIState == AIStateTypes.Evade;
    }
}
