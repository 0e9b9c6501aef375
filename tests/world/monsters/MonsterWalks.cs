/*
 * Plays whole scenes of monster and NPC life and checks what the player's client shows of them. A
 * test hands a private method to Walk.Run, and that method opens its own field with a hero of a
 * chosen level and place. Monster scenes begin with AwaitMonster, because the helpers need a live
 * object: MoveTo, Provoke and Fight then steer the hero, and Await puts a time limit on what
 * should follow. Many steps depend on the one before, such as a fight that needs the monster to
 * have noticed the hero.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>The life of monsters and NPCs, played against the real server.</summary>
public class MonsterWalks
{
    private const int FirstSlime = 101, Wolf = 402, Boss = 801, BossZone = 8;

    [Fact]
    public void A_monster_roams_fights_goes_home_dies_and_returns() => Walk.Run(MonsterLife);

    [Fact]
    public void Monsters_return_while_the_hero_lies_dead() => Walk.Run(DeadHero);

    [Fact]
    public void A_pounce_ends_before_the_hero() => Walk.Run(Pounce);

    [Fact]
    public void Deserters_look_and_fight_like_heroes() => Walk.Run(Deserters);

    [Fact]
    public void Zones_come_and_go_with_the_player() => Walk.Run(Zones);

    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void A_boss_changes_its_form_at_half_health(string heroClass) => Walk.Run(BossPhases, heroClass);

    [Fact]
    public void NPCs_show_their_names_and_the_nearest_can_be_talked_to() => Walk.Run(Camp);

    private static void MonsterLife()
    {
        using var walk = Walk.InField(new() { Level = 3, Position = new(-2, 1, -9) });
        var slime = AwaitMonster(walk, FirstSlime + 4);
        var home = slime.MapObjectInfoData!.Position;
        walk.Await(() => Vector3.Distance(slime.Owner.Position, home) > 0.5f, "a stroll", seconds: 60);
        walk.Keep("Roaming");

        // This keeps the health object, not its number, so the wait below sees the value change.
        var health = walk.Player.LivingData.Health;
        Provoke(walk, slime);
        walk.Await(() => slime.CompareAIState(AIStateTypes.Attack), seconds: 20);
        walk.Await(() => health.Value < walk.Player.LivingData.MaxHealth.Value, seconds: 10);
        walk.Keep("Attacking");

        MoveTo(walk, new(-3, 1, -8));
        walk.Await(() => slime.TargetObject == walk.Player && Vector3.Distance(slime.Owner.Position, walk.Player.Owner.Position) < 2.5f, "the chase", seconds: 10);

        // The hero runs far enough for the slime to give up. It must drop its target and stand
        // idle within its roaming range again, not merely stop.
        MoveTo(walk, new(0, 0.3f, -26));
        walk.Await(() => slime.CompareAIState(AIStateTypes.Idle) && !slime.TargetObject.Exists() && IsNear(slime, home), "the way home", seconds: 30);

        // The slime forgot the hero on its way home, so it has to notice him anew before the
        // fight.
        Provoke(walk, slime);
        Fight(walk, slime, until: slime.IsDie);
        // The body must be gone within five seconds of the death: three pass here and the wait
        // below allows two more.
        walk.StepSeconds(3);
        walk.Keep("Dissolving");
        walk.Await(() => !slime.Owner.Active, seconds: 2);

        walk.Await(() => slime.Owner.Active, seconds: 15);
        Assert.False(slime.IsDie());
        walk.StepSeconds(0.3);
        walk.Keep("Respawning");
        // Coming back is not enough: target and attack must work again after the death cleared
        // them.
        Provoke(walk, slime);
        walk.Await(() => slime.CompareAIState(AIStateTypes.Attack), "an attack in its second life", seconds: 20);
    }

    private static void DeadHero()
    {
        using var walk = Walk.InField(new() { Level = 3, Position = new(-2, 1, -9) }, WalkSetup.Unseen);
        var slime = AwaitMonster(walk, FirstSlime + 4);
        var id = slime.ActorID;
        walk.Server.Run(world =>
        {
            // This runs on the server's own objects, so the slime is looked up there by the actor
            // id that both sides share.
            var (hero, vitals) = (world.Players[0].Actor!, world.Get<global::Server.Vitals>());
            var monster = hero.Host.Find(id)!;
            // Each blow equals the victim's remaining health, so both die whatever health they
            // have at that moment.
            vitals.Hurt(monster, hero, monster.Health, isShown: false);
            vitals.Hurt(hero, monster, hero.Health, isShown: false);
        });
        walk.Await(() => walk.Player.IsDie() && !slime.Owner.Active, "both deaths", seconds: 6);
        walk.Await(() => slime.Owner.Active && !slime.CompareAIState(AIStateTypes.Die), "the monster's return", seconds: 10);
        // The hero must still be dead here, or his own return could have been what brought the
        // monster back.
        Assert.True(walk.Player.IsDie());
    }

    private static void Pounce()
    {
        using var walk = Walk.InField(new() { Level = 20, Position = new(39.4f, -0.4f, 4) }, WalkSetup.Unseen);
        var (wolf, nearest) = (AwaitMonster(walk, Wolf), float.MaxValue);
        Provoke(walk, wolf);
        // Ends the walk that Provoke started, so the hero stands still and the wolf alone closes
        // the gap.
        Steering(walk).StopNavigation();
        walk.Await(() => wolf.CompareAIState(AIStateTypes.Skill01), seconds: 40);
        // The condition also measures. Each time it is asked it lowers nearest, until the pounce
        // is over.
        walk.Await(() =>
        {
            // The gap runs from edge to edge on the flat: centres 3 apart with radii of 1 and 0.5
            // leave 1.5. Below zero the two would overlap.
            var gap = ((wolf.Owner.Position - walk.Player.Owner.Position) with { Y = 0 }).Length() - wolf.ColliderRadius - walk.Player.ColliderRadius;
            nearest = MathF.Min(nearest, gap);
            return !wolf.CompareAIState(AIStateTypes.Skill01);
        });
        // The wolf has to come within one unit of the hero without landing in him.
        Assert.InRange(nearest, 0, 1);

        // Who strikes it first has it turn to him, and it leaps all the same. Struck down, it takes the sign to step aside away.
        walk.Await(() => wolf.CompareAIState(AIStateTypes.Skill01) && IsMarked(), "its next pounce", seconds: 40);
        wolf.SetAiState(AIStateTypes.Idle);
        Assert.True(IsMarked());
        wolf.SetAiState(AIStateTypes.KnockDown);
        Assert.False(IsMarked());

        // One that falls just before it would leap stays where it fell, and the sign to step aside goes.
        var motion = wolf.Controllers.AnimationController.Animator!;
        var leap = motion.FindMotion("Skill01")!.Events[1].Time;
        // Time is a share of the motion, so multiplying by its length gives seconds. If the motion
        // lasts 2 seconds and the leap comes at 0.85, a share of 0.4 gives 0.8, which is past 0.78
        // and just before the leap.
        walk.Await(() => wolf.CompareAIState(AIStateTypes.Skill01) && motion.State() is { Name: "Skill01" } pounce && pounce.Time * pounce.Length > leap - 0.07, seconds: 40);
        var place = wolf.Owner.Position;
        Assert.True(IsMarked());
        wolf.OnDead(walk.Player);
        Assert.False(IsMarked());
        // Half a second is well past the 0.07 that were left before the leap, so a leap that still
        // went ahead would show as a changed place.
        walk.StepSeconds(0.5);
        Assert.Equal(place, wolf.Owner.Position);

        bool IsMarked() => wolf.Owner.GetAllBelow<Effect>().Any(static effect => effect.Name == "FX_Warn_Line");
    }

    private static void Deserters()
    {
        using var walk = Walk.InField(new() { Level = 24, Map = 3001, Position = new(-62.7f, 3.1f, 26.9f) });
        walk.NotesScreens = false;
        var deserter = AwaitMonster(walk, 202);
        walk.Await(() => deserter.CompareAIState(AIStateTypes.Attack4), "a whole combo", seconds: 30);
        walk.Keep("Combo");
        Fight(walk, deserter, until: deserter.IsDie);
        walk.StepSeconds(3);
        walk.Keep("Dissolving");
        walk.Await(() => !deserter.Owner.Active, seconds: 2);
        walk.Await(() => deserter.Owner.Active && !deserter.IsDie(), "his return", seconds: 40);
    }

    private static void Zones()
    {
        using var walk = Walk.InField(new() { Level = 30, Position = new(0, 0.3f, -38) }, WalkSetup.Unseen);
        AwaitMonster(walk, FirstSlime);
        // From this far off the boss must not exist at all, which gives the later checks their
        // starting point.
        Assert.False(Find(Boss).Exists());

        // The second time the boss comes from the pool.
        for (var visit = 0; visit < 2; visit++)
        {
            MoveTo(walk, new(0, 1, -12));
            // Being found is not enough: the boss must also be on its zone's list, on the second
            // visit as on the first.
            Assert.Contains(AwaitMonster(walk, Boss), ZoneManager.instance.GetZone(BossZone)!.Monsters);
            MoveTo(walk, new(0, 0.3f, -38));
            // There is no wait here, so the boss has to be gone by the time the walk back has
            // ended.
            Assert.False(Find(Boss).Exists());
        }
    }

    private static void BossPhases(string heroClass)
    {
        var hero = new global::Server.GivenCharacter { Class = Enum.Parse<E_CHARACTER_INDEX>(heroClass), Level = 25, Position = new(0, 1, 18) };
        using var walk = Walk.InField(hero, name: $"Boss-{heroClass}");
        var boss = AwaitMonster(walk, Boss);
        walk.Keep("Waiting");

        MoveTo(walk, new(0, 1, 28));
        walk.Await(() => boss.m_zone!.IsBossBattle, seconds: 5);
        // Kept so that the check after the phase change can tell whether the first form's object
        // was removed.
        var firstForm = boss.BaseObject;
        // Gives the first phase a defence bonus by hand. Defence must be back at 0 in phase 2,
        // which shows that passive skills of the old phase do not carry over.
        boss.Controllers.PassiveSkillController.Skills.Add(new PassiveSkillComponentFixedDefence(boss, time: 600, fixValue: 1));
        Fight(walk, boss, until: () => boss.CurrentPhase == 2);
        Assert.False(firstForm.Exists());
        Assert.Equal(0, boss.LivingData.StatusModify.GetValue(StatusData.StatusTypes.Defence));
        // The last number is a tolerance, so 0.35 to 0.65 passes; the blow that crosses the half
        // may go well past it.
        Assert.Equal(0.5, boss.LivingData.Health.Value / boss.LivingData.MaxHealth.Value, 0.15);
        walk.Await(() => boss.CompareAIState(AIStateTypes.SkillFury), "its fury", seconds: 5);

        // It grows, and shrinks again later. A mark that shrank with it would no longer show how far the blow reaches.
        var marks = new Dictionary<SceneObject, float>();
        // Collects the effects that fit their destroy time, each with the largest length seen so
        // far, starting at 0.
        EffectManager.instance.OnCreateEffect.Add(effect =>
        {
            if (effect.FitsDestroyTime)
                marks[effect.Owner] = 0;
        });
        walk.Watch = () =>
        {
            // ToList takes the keys first, because the loop writes to the same dictionary.
            foreach (var mark in marks.Keys.Where(static mark => mark.IsLive).ToList())
            {
                // While a mark grows, its peak grows with it and the ratio stays 1. Once it
                // shrinks the ratio falls: with a peak of 2, a length of 1.95 passes at 0.975 and
                // 1.9 fails at 0.95.
                marks[mark] = MathF.Max(marks[mark], mark.Scale.Z);
                Assert.InRange(mark.Scale.Z / marks[mark], 0.97f, 1);
            }
        };
        walk.StepSeconds(1.5);
        walk.Keep("Fury");

        // Read after the fury, so that a hit by the first form cannot satisfy the wait.
        var health = walk.Player.LivingData.Health.Value;
        walk.Await(() => walk.Player.LivingData.Health.Value < health, "a hit by the second form", seconds: 20);
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, boss.Owner.Position) > boss.ColliderRadius, "he stands inside the boss");
        walk.Keep("SecondForm");

        // Its blows throw him off its ground, where it follows him.
        Fight(walk, boss, until: boss.IsDie);
        walk.StepSeconds(3);
        walk.Keep("Dissolving");
        walk.Await(() => !boss.m_zone!.IsBossBattle, seconds: 2);
        walk.Await(() => boss.Owner.Active && !boss.IsDie(), seconds: 70);
        // The boss must begin its next life in phase 1 and without the fury look, although it died
        // in phase 2.
        Assert.Equal((1, false), (boss.CurrentPhase, boss.IsFuryEffect));
    }

    [Theory]
    [InlineData(nameof(E_CHARACTER_INDEX.WARRIOR))]
    [InlineData(nameof(E_CHARACTER_INDEX.ARCHER))]
    public void A_guest_is_in_town_only_while_the_story_has_him_there(string heroClass) => Walk.Run(Guest, heroClass);

    private static void Guest(string heroClass)
    {
        var isTarsk = heroClass == nameof(E_CHARACTER_INDEX.WARRIOR);
        // Town, story step and guest belong together and must change together. Any class but
        // WARRIOR gets the second set, so a third class would need its own.
        var (town, step, guest) = isTarsk ? (1002, 103010803, 200001) : (2002, 203010803, 200002);
        using var walk = Walk.InField(new() { Class = Enum.Parse<E_CHARACTER_INDEX>(heroClass), Level = 20, Map = town, Story = step });
        walk.NotesScreens = false;
        var npc = NPCManager.instance.NPCObjectDic[guest];
        walk.Await(npc.IsActiveNPC, "the guest", seconds: 2);
        // Four units along the guest's forward direction puts the hero in front of him.
        MoveTo(walk, npc.Owner.Position + 4 * npc.Owner.Forward);
        walk.Keep("There");

        QuestManager.instance.ClearAllQuestInfo();
        // With the quests cleared, this has the guest judge again whether he belongs here, so the
        // check can follow at once.
        npc.OnUpdateNPCViewFilter();
        Assert.False(npc.IsActiveNPC());
    }

    private static void Camp()
    {
        using var walk = Walk.InField();
        var npcs = NPCManager.instance;
        Assert.NotEmpty(npcs.NPCObjectDic);
        // The name tags may come later than the NPCs, so the scene waits until all of them have a
        // live name.
        walk.Await(() => npcs.NPCObjectDic.Values.All(npc => npc.NPCNameTagObject.Exists() && npc.NPCNameTagObject.m_name.IsLive), seconds: 10);
        walk.Keep("Names");

        var guard = npcs.NPCObjectDic.Values.Last();
        // The offset leaves the hero about 2.2 units from the guard, near enough for the guard to
        // become the one to talk to.
        MoveTo(walk, guard.Owner.Position + new Vector3(-1, 0, -2));
        Assert.Same(guard, npcs.TargetNPC);
        Assert.True(guard.NPCNameTagObject!.IsVisible);
        Assert.InRange(guard.ColliderHeight, 1.5f, 2);
        walk.Keep("Guard");

        MoveTo(walk, new(0, 1, -4));
        Assert.False(npcs.TargetNPC.Exists());

        // Who falls beside him stands up elsewhere.
        MoveTo(walk, guard.Owner.Position + new Vector3(-1, 0, -2));
        walk.FallAndStandUp();
        walk.Step(3);
        // This makes the next check count: the hero is out of talking range without having walked
        // there, and the target must be dropped all the same.
        Assert.True(Vector3.Distance(walk.Player.Owner.Position, guard.Owner.Position) > NPCManager.NPC_TALK_RANGE);
        Assert.False(npcs.TargetNPC.Exists());
    }

    /// <summary>
    /// Goes from the id to its row, then to the field object index under which monsters are kept.
    /// The result is null while no such monster is there, which the zone test relies on.
    /// </summary>
    private static MonsterObject? Find(int mapObjectId) =>
        MonsterManager.instance.GetMonsterByFieldObjectID(MapObjectManager.FieldObjectIndexOf(MapObjectManager.instance.MapObjectDataFile.Get(mapObjectId)!));

    private static MonsterObject AwaitMonster(Walk walk, int mapObjectId)
    {
        // An object may be there before it has an actor id, so 0 counts as not ready; messages and
        // the server know a monster by that id.
        walk.Await(() => Find(mapObjectId) is var monster && monster.Exists() && monster.IsLive && monster.ActorID != 0, $"monster {mapObjectId}", seconds: 20);
        return Find(mapObjectId)!;
    }

    private static bool IsNear(MonsterObject monster, Vector3 home) =>
        Vector3.Distance(monster.Owner.Position, home) <= monster.MapObjectInfoData!.IdleMoveRange + 0.5f;

    private static PlayerController Steering(Walk walk) => (PlayerController)walk.Player.Controllers.BController;

    /// <summary>Walks there as after a click on the map.</summary>
    private static void MoveTo(Walk walk, Vector3 place)
    {
        // If no path is found the test fails here at once, not after thirty seconds of waiting.
        Assert.True(Steering(walk).StartNavigationByIntersectPosition(place, out _));
        // Height is left out, so a place given a little above the ground still counts as reached.
        walk.Await(() => ((walk.Player.Owner.Position - place) with { Y = 0 }).Length() < 1, $"the walk to {place}", seconds: 30);
        walk.StepSeconds(0.3);
    }

    /// <summary>Follows a strolling monster until it notices the player.</summary>
    private static void Provoke(Walk walk, MonsterObject monster)
    {
        // The monster keeps moving, so the hero aims at its new position once a second, up to ten
        // times. A try that finds no path is simply followed by the next.
        for (var tries = 0; tries < 10 && monster.TargetObject != walk.Player; tries++)
        {
            Steering(walk).StartNavigationByIntersectPosition(monster.Owner.Position, out _, offset: 1.2f);
            walk.StepSeconds(1);
        }
        Assert.Same(walk.Player, monster.TargetObject);
    }

    /// <summary>
    /// Targets the monster and holds the attack key until the condition is met, or fails after 120
    /// seconds. The condition is asked again and again, so callers pass a method such as IsDie, not
    /// its result.
    /// </summary>
    private static void Fight(Walk walk, MonsterObject monster, Func<bool> until)
    {
        Steering(walk).ManualTargeting(monster);
        walk.Hold(Key.Space, () => walk.Await(until, "the fight", seconds: 120));
    }
}
