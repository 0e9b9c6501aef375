/*
 * Replaces an animator's motions with clips that belong to the actor's class, weapon and skills.
 * The buffer methods collect pairs of state and clip, and ChangeAnimationClip_Flush writes them
 * into an override layer that lies above the model's own. InitAnimation does the whole round for
 * the actor's kind; the coroutines buffer a single container after an asynchronous load and leave
 * the flush to the caller. DestroyAnimatorOverrideController takes the layer off again.
 */
using System.Collections;
using Engine;

/// <summary>What a controller put in place of an animator's motions. It lies above what came with the model.</summary>
public sealed class AnimationClipOverrides(StateMachine machine) : MotionOverrides(machine);

// Skills and classes bring clips of their own. They are collected in a buffer and put in place in one step.
public sealed partial class AnimationController
{
    /// <summary>
    /// The states for which a class or weapon container is asked by state name; one without such a
    /// clip is left alone.
    /// </summary>
    private static readonly AnimState[] BasicMotions =
        [AnimState.Idle, AnimState.Walk, AnimState.Run, AnimState.ToSprint, AnimState.ToStandIdle, AnimState.StandIdle, AnimState.Stun];

    /// <summary>
    /// Order counts: a later entry for the same state wins. A flush does not empty it, so clips
    /// buffered afterwards join the earlier ones until ClearBuffer.
    /// </summary>
    private readonly List<(AnimState State, Motion Clip)> m_Buffer = [];

    /// <summary>
    /// Null when the top layer is of another kind, such as the one that came with the model.
    /// </summary>
    private AnimationClipOverrides? m_clipOverrides => Animator.Exists() ? Animator.Overrides as AnimationClipOverrides : null;

    /// <summary>The replacements of the present set-up are in place.</summary>
    public bool m_InitAnimation { get; set; }

    /// <summary>
    /// Null for an empty path, a failed load or an object without the component; the buffer methods
    /// accept that null and add nothing.
    /// </summary>
    public static AnimationClipContainer? GetAnimationClipContainerFromPool(string? path) =>
        !string.IsNullOrEmpty(path) && GameResourceManager.instance.LoadFromPool<SceneObject>(path, GameResourceManager.PoolTypes.AnimationClipContainer) is var item && item.Exists()
            ? item.Get<AnimationClipContainer>()
            : null;

    /// <summary>The equipped weapon, or else the one that the class is shown with.</summary>
    public static ItemDataBlock.Handle GetWeaponItemData(CharacterObjectData characterData) =>
        characterData.Equipments.GetEquippedItem(E_CHARACTER_EQUIP_SLOT.WEAPON)?.itemData ??
        ItemDataTable.instance.GetItemFromPool(characterData.Record?.RefItemIndexWeapon ?? 0);

    /// <summary>Puts the clips of the actor's kind and skills in place.</summary>
    public void InitAnimation(bool allowLobbyAnimation)
    {
        if (!m_InitController)
            return;

        // Drops what earlier calls have buffered, so that the flush holds this actor's set alone.
        ClearBuffer();
        switch (Actor.LivingData)
        {
            case CharacterObjectData character:
                BufferCharacter(character, allowLobbyAnimation);
                break;
            case MonsterObjectData monster:
                BufferMonster(monster.Record);
                break;
            default:
                BufferAttacks();
                BufferSlotSkills();
                // Bots share the default path, but take their basic motions from the weapon they
                // are shown with.
                if (Actor.LivingData is BotObjectData bot)
                    ChangeAnimationClip_Buffer_BasicMotion(ContainerOf(ItemDataTable.instance.GetItemFromPool(bot.Record.AppearanceCharacterWeapon)));
                break;
        }
        ChangeAnimationClip_Flush();
        // Set even when nothing was buffered: it says that the set-up has run.
        m_InitAnimation = true;
    }

    public void ClearBuffer() => m_Buffer.Clear();

    /// <summary>
    /// Has no visible effect until the flush. A skill that brings no clip adds nothing.
    /// </summary>
    public void ChangeAnimationClip_Buffer(AnimState state, Skill? skill)
    {
        if (BringsClip(skill))
            Buffer(state, GetAnimationClipContainerFromPool(skill.AnimationClipPath), skill.AnimationClipName);
    }

    public void ChangeAnimationClip_Buffer(AnimationClipContainer? container, bool allowLobbyAnimation) =>
        BufferItems(container, fieldClips: true, lobbyClips: allowLobbyAnimation);

    /// <summary>
    /// Takes just the items marked for the lobby; the ordinary ones in the container are passed
    /// over.
    /// </summary>
    public void ChangeAnimationClip_Buffer_LobbyOnly(AnimationClipContainer? container) => BufferItems(container, fieldClips: false, lobbyClips: true);

    public void ChangeAnimationClip_Buffer_BasicMotion(AnimationClipContainer? container)
    {
        foreach (var state in BasicMotions)
            Buffer(state, container, GetAnimStateName(state));
    }

    /// <summary>
    /// For a skill without a clip the path is null, so LoadThen skips the lambda. That is what
    /// makes the forced read of skill sound; the callback still runs.
    /// </summary>
    public IEnumerator CO_ChangeAnimationClip_Buffer(AnimState state, Skill? skill, Action? callback = null) =>
        LoadThen(BringsClip(skill) ? skill.AnimationClipPath : null, container => Buffer(state, container, skill!.AnimationClipName), callback);

    public IEnumerator CO_ChangeAnimationClip_Buffer(CharacterObject? character, AnimState state, Action? callback = null) =>
        LoadThen(character.Exists() ? character.CharacterData.Record?.CharacterAniFilePath : null, container => Buffer(state, container, GetAnimStateName(state)), callback);

    public IEnumerator CO_ChangeAnimationClip_Buffer(string fileName, bool allowLobbyAnimation, Action? callback = null) =>
        LoadThen(fileName, container => ChangeAnimationClip_Buffer(container, allowLobbyAnimation), callback);

    /// <summary>Replaces exactly the buffered clips; of two for one state, the later. The playing states go on where they are.</summary>
    public void ChangeAnimationClip_Flush()
    {
        // Has to be read before Overrides(), which creates the layer if it is missing.
        var wasOverridden = m_clipOverrides.Exists();
        // An empty buffer returns before the layer is created or cleared, so replacements already
        // in place stay.
        if (m_Buffer.Count == 0 || Overrides() is var overrides && !overrides.Exists())
            return;

        // Clearing first removes replacements for states that are no longer in the buffer.
        overrides.Clear();
        foreach (var (state, clip) in m_Buffer)
            overrides[GetAnimStateName(state)] = clip;

        // Applies the moving state anew, but not when the layer was created just now.
        if (wasOverridden && Actor.CompareAIState(AIStateTypes.Move))
        {
            parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Move);
            SetAnimState(AnimState);
        }
    }

    /// <summary>Replaces one clip at once, and starts the playing states again.</summary>
    public void ChangeAnimationClip(AnimState state, Motion clip)
    {
        if (Overrides() is var overrides && !overrides.Exists())
            return;

        // Bypasses the buffer, so the next flush that writes clips drops this one unless it is
        // buffered too.
        overrides[GetAnimStateName(state)] = clip;
        // Playing each layer's present state by its own hash starts it over with the new clip.
        for (var layer = 0; layer < Animator!.LayerCount; layer++)
            Animator.Play(Animator.State(layer).Hash, layer);
    }

    public void DestroyAnimatorOverrideController()
    {
        // Puts back the layer that Overrides() had stored underneath, so the model's own
        // replacements survive.
        if (m_clipOverrides is var overrides && overrides.Exists())
            Animator!.Overrides = overrides.Below;
        m_InitAnimation = false;
        ClearBuffer();
    }

    /// <summary>
    /// The flag alone is not enough: the container path and the clip name must both be filled in.
    /// The attribute lets callers read the skill without a null check.
    /// </summary>
    private static bool BringsClip([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Skill? skill) =>
        skill is { OverrideAnimation: true, AnimationClipPath.Length: > 0, AnimationClipName.Length: > 0 };

    private static AnimationClipContainer? ContainerOf(ItemDataBlock.Handle weapon) => weapon.IsNull || string.IsNullOrEmpty(weapon.AniClipContainerName)
        ? null
        : GetAnimationClipContainerFromPool(PathUtility.GetFullPath(PathUtility.SpecialFolder.CharacterAnimation, weapon.AniClipContainerName));

    /// <summary>
    /// Waits for the container, hands it to use, then calls back. An empty path skips both the wait
    /// and use, but not the callback, so a caller waiting for it is not left hanging.
    /// </summary>
    private static IEnumerator LoadThen(string? path, Action<AnimationClipContainer?> use, Action? callback)
    {
        if (!string.IsNullOrEmpty(path))
        {
            var (resources, loaded) = (GameResourceManager.instance, false);
            resources.LoadAsyncFromPool<SceneObject>(path, GameResourceManager.PoolTypes.AnimationClipContainer, LOAD_PRIORITY.CHARACTER, (_, _) => loaded = true);

            // For a missing file no call comes.
            while (!loaded && resources.IsAsyncLoadRunning)
                yield return null;
            // The asynchronous load served to fill the pool; the container is fetched here. After
            // a failed load it may be null, which the buffer methods tolerate.
            use(GetAnimationClipContainerFromPool(path));
        }
        callback?.Invoke();
    }

    /// <summary>
    /// Creates the layer on first need. Null means that there is no animator or no state machine to
    /// override.
    /// </summary>
    private MotionOverrides? Overrides()
    {
        if (!Animator.Exists() || !Animator.Machine.Exists())
            return null;
        // The initializer reads the old Overrides before the assignment, so that layer ends up
        // below the new one.
        if (!m_clipOverrides.Exists())
            Animator.Overrides = new AnimationClipOverrides(Animator.Machine) { Below = Animator.Overrides };
        return m_clipOverrides;
    }

    private void Buffer(AnimState state, AnimationClipContainer? container, string clipName)
    {
        if (container.Exists() && container[clipName] is var clip && clip.Exists())
            m_Buffer.Add((state, clip));
    }

    private void BufferItems(AnimationClipContainer? container, bool fieldClips, bool lobbyClips)
    {
        foreach (var item in container.Exists() ? container.m_Items : [])
        {
            // The item's index in StateNames is cast to AnimState, so that array must follow the
            // enum's order. Names that are not states, such as those by which skills ask for
            // clips, give -1 and are skipped.
            if ((item.m_OnlyLobby ? lobbyClips : fieldClips) && item.m_AnimationClip.Exists() && StateNames.AsSpan().IndexOf(item.m_Name) is >= 0 and var state)
                m_Buffer.Add(((AnimState)state, item.m_AnimationClip));
        }
    }

    /// <summary>
    /// Puts the skill at position i on the state first + i, so those states must be consecutive in
    /// the enum. A null entry keeps its place: with the second skill missing, the third still goes
    /// to first + 2. A null list adds nothing.
    /// </summary>
    private void BufferRun(AnimState first, List<Skill?>? skills)
    {
        for (var i = 0; i < skills?.Count; i++)
            ChangeAnimationClip_Buffer(first + i, skills[i]);
    }

    private void BufferAttacks() => BufferRun(AnimState.Attack, parent.ActiveSkillController?.Attacks);

    private void BufferSlotSkills() => BufferRun(AnimState.Skill01, parent.ActiveSkillController?.Skills);

    private void BufferCharacter(CharacterObjectData character, bool allowLobbyAnimation)
    {
        var skills = parent.ActiveSkillController;
        ChangeAnimationClip_Buffer_BasicMotion(GetAnimationClipContainerFromPool(character.Record?.CharacterAniFilePath));
        BufferAttacks();
        BufferSlotSkills();
        ChangeAnimationClip_Buffer(AnimState.Evade, skills.SkillEvade);
        ChangeAnimationClip_Buffer(AnimState.AwakenTransform, skills.SkillAwakenTransform);
        ChangeAnimationClip_Buffer(AnimState.AwakenTransformAttack, skills.SkillAwakenTransformAttack);
        BufferRun(AnimState.Specialize01, skills.SkillSpecialize);
        ChangeAnimationClip_Buffer(AnimState.SkillFury, skills.SkillFury);
        // Comes last so that the weapon's lobby clips win over the class's basic motions for the
        // same state.
        if (allowLobbyAnimation)
            ChangeAnimationClip_Buffer_LobbyOnly(ContainerOf(GetWeaponItemData(character)));
    }

    /// <summary>
    /// Three cases: an index below 1 buffers the slot skills alone; an index of 1 or more buffers
    /// the attacks; if such a monster also looks like a hero, basic motions and slot skills are
    /// added.
    /// </summary>
    private void BufferMonster(MonsterDataRecordBlock.Handle record)
    {
        if (record.UserAppearanceMonsterIndex < 1)
        {
            BufferSlotSkills();
            return;
        }

        BufferAttacks();
        if (!record.LooksLikeHero)
            return;

        // Without an entry for the look the basic motions are left out, but the slot skills still
        // follow.
        if (UserAppearanceMonsterDataTable.instance.TryGetValue(record.UserAppearanceMonsterIndex, out var looks))
            ChangeAnimationClip_Buffer_BasicMotion(GetAnimationClipContainerFromPool(CharacterDataTable.instance.GetItemFromPool(looks.CharacterIndex)?.CharacterAniFilePath));
        BufferSlotSkills();
    }
}
