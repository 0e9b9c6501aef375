/*
 * Compares the tables of skills, monsters, effects and gear with the clips, figures and meshes
 * they name. The constructor registers the components and opens the content, which the tests need
 * for loading templates and assets. For skills, table rows go to Check, those of monsters by way
 * of CheckMonster, and mismatches are gathered in faults instead of ending the test, so one run
 * reports them together. The other two tests compare names and meshes directly.
 */
using Brask;
using Brask.DataTypes;
using Engine;

namespace Tests;

/// <summary>Rows, clips and figures are written in different places, and a mismatch only shows as a blow that does nothing.</summary>
public class SkillContentTests : ContentTest
{
    private static readonly string Tables = Path.Combine(Assets.FindContentFolder(), "table");

    private readonly SkillTriggerSource source = SkillTriggerSource.Read(Tables);
    private readonly List<string> faults = [];

    public SkillContentTests()
    {
        GameLayers.Name();
        ComponentClass.Register(typeof(GameLayers).Assembly);
        Assets.Open(Assets.FindContentFolder());
    }

    [Fact]
    public void Every_skill_has_a_clip_with_its_triggers_and_a_figure_with_its_attach_points()
    {
        var hero = Templates.Find("BaseField")!;
        foreach (var skill in TableSources.Read<Skill>(Tables, "TBL_SKILL").Where(skill => skill.OverrideAnimation))
            Check(skill.Index, Assets.Load<AnimationClipContainer>(skill.AnimationClipPath)![skill.AnimationClipName], hero);

        // Those who look like heroes have a hero's figure and clips.
        foreach (var row in TableSources.Read<MonsterRawDataRecord>(Tables, "TBL_MOB").Where(static row => row.Type is not (E_MOB_TYPE.USER_APPEARANCE_NORMAL or E_MOB_TYPE.USER_APPEARANCE_ELITE)))
            CheckMonster(row.PrefabFileName, row.Attack01, row.Skill01, row.Skill02, row.Skill03, row.SkillFury);
        foreach (var row in TableSources.Read<MobPhaseEntryData>(Tables, "TBL_MOB_PHASE_ENTRY"))
            CheckMonster(row.PrefabName, row.Attack01, row.Skill01, row.Skill02, row.Skill03, row.SkillFury);

        Assert.Empty(faults);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Every_effect_that_a_trigger_names_is_in_the_table()
    {
        var known = TableSources.Read<EffectData>(Tables, "TBL_EFFECT").Select(row => row.Name).Append("");
        string[] columns = ["m_ProjectileEffectName", "m_DamageEffectName", "m_ExplosionEffectName"];
        // A block may be missing or lack a column; both count as no names, so that only names
        // really written are compared.
        var ofProjectiles = source.Functions.FunctionDataBlockList.SelectMany(block => columns.SelectMany(column => block.Exists() ? block.FindColumn<string>(column) ?? [] : []));

        Assert.Empty(source.Effects.m_FunctionDataBlock.m_EffectName.Concat(ofProjectiles).Except(known));
    }

    [Fact]
    public void Every_piece_of_gear_and_every_face_and_hair_has_a_mesh()
    {
        var parts = TableSources.Read<ItemRawData>(Tables, "TBL_ITEM").Select(row => row.PrefabName)
            .Concat(TableSources.Read<CustomizeData>(Tables, "TBL_CHARACTER_CUSTOMIZE").Select(row => row.PrefabName)).Where(name => name.Length > 0).Distinct();

        // The list pattern demands at least one visual, because All would also be true of an empty
        // list. Inactive ones are checked too.
        Assert.All(parts, name => Assert.True(Assets.Load<SceneObject>(name) is var part && part.Exists() && part.GetAllBelow<ModelVisual>(inactiveToo: true) is [_, ..] meshes && meshes.All(mesh => mesh.HasMesh), name));
    }

    private void CheckMonster(string template, params int[] skills)
    {
        var figure = Templates.Find(template)!;
        var animator = figure.FindPath("Object/Model")!.Get<Animator>()!;
        // Skills and motions are paired by position, so callers must pass attack, three skills and
        // fury in this order; a sixth skill would be dropped by Zip. A number of 0 is an empty
        // slot.
        foreach (var (skill, state) in skills.Zip(["Attack", "Skill01", "Skill02", "Skill03", "SkillFury"]).Where(slot => slot.First > 0))
            Check(skill, animator.FindMotion(state), figure);
    }

    private void Check(int skill, Motion? clip, SceneObject figure)
    {
        var count = source.Triggers.GetTriggerCount(skill);
        // Triggers in the last twentieth of a clip do not count: in a clip of 2 s they must come
        // before 1.9 s. A missing clip has no events and so ends up among the faults.
        var events = clip.Exists() ? clip.Events.Where(item => item.Name == "OnCustomTrigger" && item.Time < clip.Length * 0.95f) : [];
        // The events must carry the numbers from 0 on, each once and in order: three triggers need
        // 0, 1, 2, while 0, 2, 1 or 0, 0, 1 is a fault. A skill without triggers is one too.
        if (count == 0 || !events.Select(item => item.Int).SequenceEqual(Enumerable.Range(0, count)))
            faults.Add($"{skill} of {figure.Name} has {count} triggers, and its clip {events.Count()}");

        for (var trigger = 0; trigger < count; trigger++)
        {
            source.Effects.Iterate(skill, trigger, (block, row) =>
            {
                // This relies on the order of the enum: types up to TargetHit need no point on the
                // figure, later ones do.
                if (block.m_AttachType[row] > EffectAttachTypes.TargetHit && !HasPoint(figure, block.m_AttachType[row]))
                    faults.Add($"{skill}: {figure.Name} has no {block.m_AttachType[row]}");

                // Who steps aside when the mark of a blow is full must not have been hit before, nor be hit when it is gone.
                if (block.m_EffectName[row].StartsWith("FX_Warn", StringComparison.Ordinal) && !events.Any(item => Strikes(skill, item.Int) && MathF.Abs(item.Time - block.m_DestroyTime[row]) < 0.1f))
                    faults.Add($"{skill}: no blow of {figure.Name} comes when its mark is full");
            });
        }
    }

    /// <summary>
    /// A trigger is a blow if one of its first ten places holds a function with a damage ratio
    /// above 0; an empty place gives null, which the pattern refuses.
    /// </summary>
    private bool Strikes(int skill, int trigger) => Enumerable.Range(0, 10).Any(place => source.Functions.GetFunction(skill, trigger, place) is { DamageRatio: > 0 });

    private static bool HasPoint(SceneObject figure, EffectAttachTypes type) =>
        StringHolder.BoneNameToAttachTypes.Any(point => point.Value == type && figure.FindInChildren(point.Key).Exists());
}
