/*
 * Fires projectile blocks of several kinds from one archer at three pinned monsters and counts the
 * hit and explosion effects that appear. Arc and Row build the blocks, Cases sets them beside the
 * monsters' places and the expected counts, and Shoot runs the cases in their order in one field.
 * Carriers stay behind from case to case, so a later shot can take over the one that an arc used;
 * moving the cases changes what is tested. After the cases, Shoot crowds the monsters together and
 * checks that an aimed shot harms the monster it was aimed at.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>An archer shoots along +z at monsters that stand still where each case puts them.</summary>
public class ProjectileTests
{
    /// <summary>
    /// Row writes these two names into the blocks and Shoot counts created effects by the same
    /// names, so both sides have to change together.
    /// </summary>
    private const string Hit = "FX_Hit_Poison", Explosion = "FX_SporeCloud";
    private static readonly Vector3 Ahead = new(0, 0, 12);

    /// <summary>
    /// MonstersAt holds distances along z from the archer, for at most three monsters, and Aside
    /// shifts those monsters along x. Hits and Explosions count effects shown, not damage dealt.
    /// </summary>
    private sealed record Case(string Name, ProjectileDataBlock Block, float[] MonstersAt, int Hits, int Explosions, float Aside = 0);

    /// <summary>
    /// Every read builds new blocks, since Row writes into them. The counts follow from the
    /// distances: a usual shot flies 10 units, so the piercing one hits at 2 and 4 but not at 14.
    /// The exploding one bursts at the monster at 3, and its radius of 2 reaches the one at 4 but
    /// not the one at 8. The bomb ends after 0.5 s at 12 units a second, which is at 6, where the
    /// second of its monsters stands.
    /// </summary>
    private static Case[] Cases =>
    [
        new("arc that meets a monster", Arc(distance: 6), [0.8f, 2], Hits: 1, Explosions: 0),
        new("arc that lands beside two", Arc(distance: 6, speed: 5), [5.5f, 6.5f], Hits: 2, Explosions: 1, Aside: 1.3f),
        new("arc of no length", Arc(distance: 0), [], Hits: 0, Explosions: 1),
        new("arc of no speed", Arc(distance: 6, speed: 0), [], Hits: 0, Explosions: 1),
        new("arc that starts beyond the ground", Arc(distance: 6, start: new(900, 1, 0)), [], Hits: 0, Explosions: 0),
        new("shot with the carrier that an arc left", Row(new FireProjectile_SingleHitDataBlock { m_Velocity = [Ahead] }), [3, 5], Hits: 1, Explosions: 0),
        new("shot that misses beyond its damaging distance", Row(new FireProjectile_SingleHitDataBlock { m_Velocity = [Ahead], m_ExpiredDamage = [2] }), [5], 0, 0),
        new("fan", Row(new FireProjectile_SingleHitMultiShotDataBlock { m_Velocity = [Ahead], m_Count = [3], m_Angle = [4] }), [3], Hits: 1, Explosions: 0),
        new("piercing shot", Row(new FireProjectile_MultiHitDataBlock { m_Velocity = [Ahead] }), [2, 4, 14], Hits: 2, Explosions: 0),
        new("exploding shot", Row(new FireProjectile_SingleHitWithExplosionDataBlock { m_Velocity = [Ahead] }), [3, 4, 8], Hits: 2, Explosions: 1),
        new("exploding shot at nothing", Row(new FireProjectile_SingleHitWithExplosionDataBlock { m_Velocity = [Ahead] }), [], Hits: 0, Explosions: 0),
        new("bomb", Row(new FireProjectile_BombDataBlock { m_Velocity = [Ahead], m_ExpiredTime = [0.5f] }), [2, 6], Hits: 1, Explosions: 1),
        new("missing template", Row(new FireProjectile_SingleHitDataBlock { m_ProjectileEffectName = ["FX_Unknown"] }), [1], Hits: 0, Explosions: 0),
    ];

    /// <summary>
    /// A shot of 12 units a second moves 1.2 units in a frame at 10 frames a second and 0.3 at 40;
    /// the expected counts must hold for both steps.
    /// </summary>
    [Theory]
    [InlineData("10")]
    [InlineData("40")]
    public void Each_kind_hits_whom_it_should_and_returns_to_the_pool(string framesPerSecond) => Walk.Run(Shoot, framesPerSecond);

    private static void Shoot(string framesPerSecond)
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.ARCHER, Position = new(0, 0, -30) }, WalkSetup.Unseen);
        // Take(3) below needs three monsters to be there, and the places are handed out by index
        // among them.
        walk.Await(() => MonsterManager.instance.MonstersByFieldObjectID.Count >= 3);
        walk.StepSeconds(3);
        // The frame length changes only now, so that arriving in the field and settling run at the
        // walk's own rate.
        walk.Frame = 1.0 / int.Parse(framesPerSecond, null);
        var monsters = MonsterManager.instance.MonstersByFieldObjectID.Values.Take(3).ToArray();
        Bystanders.Remove(walk, [.. monsters.Select(monster => monster.ActorID)]);
        // The health is raised on the server's actors, so that no monster dies of an early case
        // and is missing in a later one.
        foreach (var monster in monsters)
            walk.Server.Run(world => { world.Players[0].Actor!.Host.Find(monster.ActorID)!.Health = 1_000_000; });
        var functions = PrepareArcher(walk.Player);
        var shown = new List<string>();
        EffectManager.instance.OnCreateEffect.Add(effect => shown.Add(effect.Name));

        foreach (var (name, block, places, hits, explosions, aside) in Cases)
        {
            // A monster for which the case has no place goes 8 units behind the archer, out of the
            // way of shots along +z. With places [3, 5] the third monster stands there.
            foreach (var (index, monster) in monsters.Index())
                Bystanders.Pin(monster, walk.Player.Owner.Position + (index < places.Length ? new Vector3(aside, 0, places[index]) : new Vector3(0, 0, -8)));
            // Effects of the case before are dropped ahead of the shot, so the counts below belong
            // to this case alone.
            shown.Clear();

            block.Invoke(functions, 0);
            // The shot must belong to the first attack although the current skill is the dodge.
            // The check comes straight after Invoke, while carriers are in flight; an empty list
            // passes.
            Assert.All(Flying(), carrier => Assert.Same(walk.Player.Controllers.ActiveSkillController.Attacks[0], carrier.UsingSkill));
            // While a template still loads there may be no carrier yet, so an empty list alone
            // could end the wait before the shot has begun.
            walk.Await(() => !GameResourceManager.instance.IsAsyncLoadRunning && Flying().Count == 0, $"the end of the {name}", seconds: 20);

            // The name stands on both sides so that a failed comparison tells which case it was.
            Assert.Equal((name, hits, explosions), (name, shown.Count(effect => effect == Hit), shown.Count(effect => effect == Explosion)));
        }

        // In a throng the shot touches several at once.
        var victims = new List<LivingObject>();
        walk.Player.Controllers.DamageController.OnAttackEvent += (_, victim, _) => victims.Add(victim);
        // Indices 0, 1 and 2 give x of -0.3, 0 and 0.3 at a distance of 0.6, so a shot with the
        // usual radius of 0.4 down the middle touches all three at once.
        foreach (var (index, monster) in monsters.Index())
            Bystanders.Pin(monster, walk.Player.Owner.Position + new Vector3(0.3f * (index - 1), 0, 0.6f));
        foreach (var aim in monsters)
        {
            walk.Player.Owner.GetBelow<AnimationEventController>()!.CurrentTarget = aim;
            // Row fills only empty columns, so the false given here stays and the shot turns to
            // CurrentTarget instead of flying straight ahead.
            Row(new FireProjectile_SingleHitDataBlock { m_Velocity = [Ahead], m_DontLookAt = [false] }).Invoke(functions, 0);
            walk.Await(() => Flying().Count == 0, "the end of the aimed shot", seconds: 20);
        }
        // One victim for each shot, in the order of aiming: a second victim of the same shot would
        // make the list longer and fail here.
        Assert.Equal(monsters, victims);
    }

    /// <summary>His shots belong to his first blow, though he dodges already.</summary>
    private static AnimationEventController_FunctionPlayer PrepareArcher(CharacterObject archer)
    {
        EffectManager.instance.GetPrefabFromPool(Hit);
        EffectManager.instance.GetPrefabFromPool(Explosion);
        // Without rotation his forward is +z, the axis on which Shoot places the monsters.
        archer.Owner.Rotation = Quaternion.Identity;
        var skills = archer.Controllers.ActiveSkillController;
        (skills.SkillCurrent, skills.SkillLevelDataCurrent) = (skills.SkillEvade, skills.SkillLevelDataEvade);
        var functions = archer.Owner.GetBelow<AnimationEventController>()!.FunctionPlayer;
        // These indices tie the shots to the first attack, while the lines above have made the
        // dodge the current skill. Shoot compares UsingSkill with that attack.
        functions.SetFuntionIndices(skills.Attacks[0]!.Index, 1, 0);
        return functions;
    }

    /// <summary>
    /// Spent carriers can still be found among the loaded objects, so IsLive sorts out those in
    /// flight.
    /// </summary>
    private static List<ProjectileCarrier> Flying()
    {
        var carriers = new List<ProjectileCarrier>();
        Loaded.All(carriers);
        return carriers.FindAll(carrier => carrier.IsLive);
    }

    private static FireArcProjectile_SingleHitWithExplosionDataBlock Arc(float distance, float speed = 12, Vector3? start = null) =>
        Row(new FireArcProjectile_SingleHitWithExplosionDataBlock
        {
            m_AllowTargeting = [true],
            m_Velocity = [speed],
            m_ExpiredDistance = [distance],
            m_ColliderRadius = [0.05f],
            m_StartOffset = [start ?? new(0, 0.3f, 0)],
        });

    /// <summary>Gives the columns that a case leaves empty their usual value.</summary>
    private static T Row<T>(T block) where T : ProjectileDataBlock
    {
        // A column that is missing here gets null, which Array.SetValue stores as the element
        // type's default, such as 0 or false.
        var usual = new Dictionary<string, object>
        {
            ["m_ProjectileEffectName"] = "FX_Rock",
            ["m_DamageEffectName"] = Hit,
            ["m_ExplosionEffectName"] = Explosion,
            ["m_StartOffset"] = new Vector3(0, 0.5f, 0),
            ["m_ExpiredDistance"] = 10f,
            ["m_ColliderRadius"] = 0.4f,
            ["m_ExplosionRadius"] = 2f,
            ["m_DontLookAt"] = true,
        };
        // An empty array means that the case left the column out. It gets exactly one value, which
        // is why the blocks are invoked with index 0.
        foreach (var column in typeof(T).GetFields().Where(column => column.GetValue(block) is Array { Length: 0 }))
        {
            var values = Array.CreateInstance(column.FieldType.GetElementType()!, 1);
            values.SetValue(usual.GetValueOrDefault(column.Name), 0);
            column.SetValue(block, values);
        }
        return block;
    }
}
