/*
 * Gathers effects from skills, sprint levels, previews and expressions and requests them before
 * they are needed. Both routes, PreloadPrefab for names and PreLoadEffectExpressionData for
 * expression keys, end in Preload, which uses the same CreateEffectAsync as ordinary creation. Its
 * listener PreloadPrefabCompleted then gives the finished effect back through RemoveUsing. The
 * pool must exist by then, or the requests complete without an effect.
 */
using Engine;

// Preloading makes effects and returns them at once, so that their first use in a fight finds an idle instance.
public sealed partial class EffectManager
{
    /// <summary>
    /// IgnoreConfig is not among them, so an effect that the present quality hides is not
    /// preloaded. EnsureCreation accepts a template however long it took to load.
    /// </summary>
    private const CreateOptions PreloadOptions = CreateOptions.Link | CreateOptions.EnsureCreation;

    public void PreloadPrefab(string? effectName, LOAD_PRIORITY priority)
    {
        if (!string.IsNullOrEmpty(effectName))
            Preload(new EffectCreateParam(effectName, null, Owner).SetOption(PreloadOptions | CreateOptions.NotUsingPool), priority);
    }

    /// <summary>Gives so many idle instances if the template is not loaded yet, else one.</summary>
    public void PreloadPrefab(string? effectName, int count, LOAD_PRIORITY priority)
    {
        // With a loaded template each pass returns its instance before the next begins, which then
        // finds it idle. While the template loads nothing is idle yet, so a count of 3 queues
        // three clones.
        for (var i = 0; i < count; i++)
            PreloadPrefab(effectName, priority);
    }

    /// <summary>
    /// An unknown index gives a null name, which the single preload ignores.
    /// </summary>
    public void PreloadPrefab(int effectIndex, int count, LOAD_PRIORITY priority) =>
        PreloadPrefab(EffectDataTable.instance.GetByIndex(effectIndex)?.Name, count, priority);

    /// <param name="done">The keys that are preloaded already; this one is added.</param>
    public void PreLoadEffectExpressionData(int key, SceneObject? node, List<int> done, LOAD_PRIORITY priority)
    {
        if (done.Contains(key))
            return;

        // The key is noted before the lookup, so one without an expression is not looked up again
        // either.
        done.Add(key);
        if (EffectExpressionDataTable.instance.Get(key) is not { } expression)
            return;

        foreach (var entry in expression.EffectAttachDatas)
            Preload(new EffectCreateParam(entry.EffectAssetName, LocalPlayer, node).SetOption(PreloadOptions), priority);
    }

    public void PreLoadCharacterSkillEffect(Skill? skill, SceneObject? node, LOAD_PRIORITY priority)
    {
        if (skill is null)
            return;

        var triggers = SkillDataTable.instance.RuntimeSkillTriggerHandler;
        var (effects, functions) = (triggers.EffectFunctionTable, triggers.TriggerFunctionTable);
        using var scope = new ListPoolScope<string>(out var names);
        // Without an effect table the loop does not run and names stays empty, but the trigger
        // functions below are still asked.
        for (var trigger = 0; trigger < SkillDataTable.instance.GetTriggerCount(skill.Index) && effects.Exists(); trigger++)
            effects.GetEffectNames(skill.Index, trigger, names);
        foreach (var name in names)
            PreloadPrefab(name, priority);

        if (!functions.Exists() || !functions.GetPreloadEffects(skill.Index, out var indices))
            return;

        foreach (var index in indices)
            PreloadPrefab(index, 1, priority);
    }

    /// <summary>Those of the local player, if there is one.</summary>
    public void PreLoadCharacterEffects(LOAD_PRIORITY priority)
    {
        if (LocalPlayer is var player && player.Exists())
            PreLoadCharacterEffects(player, priority);
    }

    public void PreLoadCharacterEffects(CharacterObject character, LOAD_PRIORITY priority)
    {
        var skills = character.Controllers.ActiveSkillController;
        // The cast gives the collection its type and allows null entries, which
        // PreLoadCharacterSkillEffect passes over.
        foreach (var skill in (Skill?[])[.. skills.Attacks, .. skills.Skills, skills.SkillEvade, .. skills.SkillSpecialize])
            PreLoadCharacterSkillEffect(skill, Owner, priority);
        PreLoadCharacterSprintEffect(character);
    }

    public void PreLoadCharacterSprintEffect(CharacterObject character)
    {
        // One list serves all levels and grounds, so an expression that several of them share is
        // requested once.
        using var scope = new ListPoolScope<int>(out var done);
        foreach (var level in SprintDataTable.instance.GetList(character.LivingData.ID) ?? [])
        {
            foreach (var ground in level.FootStepParams)
                PreloadExpressions(done, ground.GroundHoldEffect, ground.GroundStopEffect);
            PreloadExpressions(done, level.HoldEffect_1, level.HoldEffect_2, level.StartEffect);
        }
    }

    public void PreLoadCharacterPreviewEffects(int characterIndex, LOAD_PRIORITY priority)
    {
        if (CharacterDataTable.instance.GetItemFromPool(characterIndex) is not { } record)
            return;

        PreLoadCharacterSkillEffect(SkillDataTable.instance.GetSkill(record.RefPreviewSkillEffect), Owner, priority);
        PreLoadCharacterSkillEffect(SkillDataTable.instance.GetSkill(record.RefPreviewSkillEffect2), Owner, priority);
    }

    /// <summary>
    /// Sprint effects load with LOAD_PRIORITY.EFFECT, whatever priority PreLoadCharacterEffects was
    /// given.
    /// </summary>
    private void PreloadExpressions(List<int> done, params ReadOnlySpan<int> keys)
    {
        foreach (var key in keys)
            PreLoadEffectExpressionData(key, Owner, done, LOAD_PRIORITY.EFFECT);
    }

    private void Preload(EffectCreateParam param, LOAD_PRIORITY priority) =>
        CreateEffectAsync(param.SetOnComplete(PreloadPrefabCompletedFunction, priority));

    /// <summary>
    /// This has to run after the instance has been pooled and marked as used. RemoveUsing can only
    /// mark an instance idle that it finds in the pool.
    /// </summary>
    private void PreloadPrefabCompleted(string effectName, Effect? effect, EffectCreateParam param)
    {
        // No owner is passed, so no EffectController is asked to forget the effect.
        if (effect.Exists())
            RemoveUsing(effectName, effect, null, param.ActiveInPool);
    }
}
