/*
 * Builds a model as a chain of routines: the skeleton, then face, equipment and hair part by part,
 * then the animation clips, and at the end the flags and OnCharacterLoadEnd. m_loadStart keeps a
 * second build from starting and makes ReturnCharacterParts wait for the end of the first. A
 * return keeps the skeleton and the clips, so a later build skips those steps. PartRequest turns
 * the pool's callback into something a routine can wait for.
 */
using System.Collections;
using Engine;

// The model of another player, built over several frames and given back when he is out of sight. A build is never cancelled.
public sealed partial class CharacterObject
{
    private static readonly AnimState[] BasicMotions =
        [AnimState.ToSprint, AnimState.Idle, AnimState.Walk, AnimState.Run, AnimState.StandIdle, AnimState.ToStandIdle, AnimState.Stun];

    private Routine? m_loadRoutine;
    private EffectObjectRequest? m_arrival;

    /// <summary>A stepwise build is running. One that died with an error or with its object does not count.</summary>
    public bool m_loadStart
    {
        // A missing routine counts as running, which covers the moment between raising the flag
        // and getting the handle from StartRoutine. A routine that stopped with the flag still up
        // does not count, so a new build can begin.
        get => field && m_loadRoutine is not { IsRunning: false };
        private set;
    }

    /// <summary>Something stands there from the first moment on.</summary>
    public void ShowArrival()
    {
        if (!m_loadedParts && m_arrival is null && EffectManager.instance is var effects && effects.Exists())
            m_arrival = effects.CreateEffectAsync("FX_Arriving", this, Owner, CreateOptions.Link | CreateOptions.CreateRequest, priority: LOAD_PRIORITY.IMMEDIATELY);
    }

    public void AsyncCreateCharacterObject()
    {
        if (m_loadStart)
            return;

        ChooseAvatarForm();
        (m_loadRoutine, m_loadStart) = (null, true);
        // The old handle was cleared along with raising the flag, because a finished routine would
        // make m_loadStart read false until the new handle is stored.
        m_loadRoutine = StartRoutine(IsAvatar ? CO_AsyncCreateAvatarCharacterObject() : CO_AsyncCreateCharacterObject());
        if (CanAwakenTransform())
            AsyncCreateAwakenTransformObject(useHighQualityModel: false);
    }

    /// <summary>Gives the parts back, after the running build if there is one. The skeleton stays.</summary>
    public void ReturnCharacterParts()
    {
        // Removed first, so that repeated calls leave one subscription at most. When the build
        // ends, MarkLoaded has already lowered m_loadStart, so the call from ReturnPartsAfterLoad
        // unsubscribes here and goes on to give the parts back.
        OnCharacterLoadEnd.Remove(ReturnPartsAfterLoad);
        if (m_loadStart)
            OnCharacterLoadEnd.Add(ReturnPartsAfterLoad);
        else
            DisableCharacterPartsImpl();
    }

    private void ReturnPartsAfterLoad(CharacterObject character) => ReturnCharacterParts();

    private void DisableCharacterPartsImpl()
    {
        // An avatar's meshes belong to its own model and not to the pool, so they are only
        // switched off.
        if (IsAvatar)
            SetLodObjectsActive(false);
        else
            ReturnAllParts();
        if (Frame.AwakenTransformBaseObject is var secondBody && secondBody.Exists())
            secondBody.Active = false;
        // This empties the list, by which MarkLoaded knows at the next build that the effects must
        // be created again.
        StopOwnEffects(m_PersistentEffects);
        m_enabledParts = m_loadStart = false;
    }

    private void ReturnAllParts()
    {
        foreach (var part in Looks.AllParts)
            ReturnParts(part);
        // The old records point at objects that are the pool's now and may go to another wearer or
        // be destroyed, so empty ones take their place.
        Looks.FacePartsInfo = new(Looks.OnFaceChanged);
        Looks.HairPartsInfo = new(Looks.OnHairChanged);
        Looks.EquipPartsInfo = LivingObjectAppearanceData_Character.EmptyParts(EquipSlots);
        foreach (var level in LodLevels)
            level.Visuals.Clear();
        m_partsList.Clear();
    }

    private IEnumerator CO_AsyncCreateCharacterObject()
    {
        if (!m_baseCreate)
            yield return CO_AsyncCreateCharacterBase();

        // Without a skeleton there is nothing to dress, but the steps below still run, so that the
        // flag is lowered and those waiting for the end are called.
        if (m_baseCreate && !m_enabledParts)
        {
            yield return CO_AsyncUpdateCharacterParts(GameApp.m_HighQualityInGameCharacter || SceneManager.instance.IsArenaPvpScene());
            ApplyFormColors();
            // The parts were loaded inactive and are switched on together, so that the model is
            // not seen half dressed.
            foreach (var part in m_partsList)
                part.Active = true;
            yield return CO_PrepareAnimation();
        }

        MarkLoaded();
        UpdateHeadVisible(isPreview: false);
        UpdateWingVisible();
        UpdateEquipEffect();
        UpdateStateEffect();
        yield return null;
        OnCharacterLoadEnd.DoEach(this);
    }

    private void MarkLoaded()
    {
        (m_enabledParts, m_loadedParts, m_loadStart) = (true, true, false);
        if (m_arrival is not null && EffectManager.instance is var effects && effects.Exists())
            effects.StopEmittingAndRemove(m_arrival, this);
        m_arrival = null;
        // On a first build FinishBase has usually created them already, and a second call would
        // only start them over.
        if (m_PersistentEffects.Count == 0)
            CreatePersistentEffect();
    }

    private IEnumerator CO_AsyncCreateCharacterBase()
    {
        SetClassPrefabPath();
        var request = new PartRequest(Looks.BasePrefabPath + GetBasePrefabName(), ModelHolder);
        yield return request;
        MountBase(request.Part, withHitEffect: true);
    }

    private IEnumerator CO_AsyncUpdateCharacterParts(bool highQuality)
    {
        var (looks, names) = (Looks, Looks.PartNameInfo);
        SetBaseFacePrefabPath();
        yield return CO_AsyncUpdateCharacterPart(names.m_FormFace, looks.FacePartsInfo, part => looks.FacePartsInfo = part, highQuality, isWing: false);
        for (var i = 0; i < EquipSlots; i++)
        {
            var slot = (E_CHARACTER_EQUIP_SLOT)i;
            SetBasePrefabPath(slot);
            yield return CO_AsyncUpdateCharacterPart(
                names.m_PartNames[i], looks.EquipPartsInfo[i], part => looks.EquipPartsInfo[(int)slot] = part, highQuality, slot == E_CHARACTER_EQUIP_SLOT.WING);
            // Painted after the load, as a part that comes back from the pool has had its
            // materials reset.
            UpdateCostumePartColor(slot.ToEquipCostumeSlotType());
        }
        SetClassPrefabPath();
        yield return CO_AsyncUpdateCharacterPart(names.m_FormHair, looks.HairPartsInfo, part => looks.HairPartsInfo = part, highQuality, isWing: false);
    }

    /// <summary>The new objects stay hidden until the whole model is shown. An empty name keeps the old part.</summary>
    private IEnumerator CO_AsyncUpdateCharacterPart(
        string newPartPrefabName, CharacterPartsInfo oldPartInfo, Action<CharacterPartsInfo> callback, bool useHighQualityModel, bool isWing)
    {
        if (newPartPrefabName == "" || PlanPart(newPartPrefabName, oldPartInfo, useHighQualityModel, isWing, out var parent) is not { } part)
            yield break;

        // The old part stays on while the new one loads over several frames.
        yield return CO_LoadPartObjects(part, parent, active: false);
        ReplacePart(oldPartInfo, part);
        callback(part);
    }

    /// <summary>One template a frame.</summary>
    private static IEnumerator CO_LoadPartObjects(CharacterPartsInfo part, SceneObject? parent, bool active)
    {
        for (var level = 0; level < part.PartsLodObjects.Length; level++)
        {
            if (ShareEarlierLevel(part, level))
                continue;

            var request = new PartRequest(part.PartsLodPrefabPath[level], parent, active);
            yield return request;
            // Null when neither this template nor a finer one exists, or when the parent went away
            // during the load.
            part.PartsLodObjects[level] = request.Part;
            yield return null;
        }
    }

    private IEnumerator CO_PrepareAnimation()
    {
        SetLodObjectsActive(true);
        if (Controllers is null)
            yield break;

        // Clips are loaded once; a model that comes back after a return keeps them.
        if (Controllers.AnimationController is { m_InitAnimation: false })
            yield return CO_AsyncLoadCharacterAnimation();
        Controllers.Init_AsyncLoadCharacterController_AfterAnimationLoad();
        yield return null;
    }

    private IEnumerator CO_AsyncLoadCharacterAnimation()
    {
        var animation = Controllers.AnimationController;
        animation.ClearBuffer();
        animation.InitController(false);
        yield return null;

        foreach (var (state, skill) in GetSkillMotions(Controllers.ActiveSkillController))
            yield return animation.CO_ChangeAnimationClip_Buffer(state, skill);
        foreach (var state in BasicMotions)
            yield return animation.CO_ChangeAnimationClip_Buffer(this, state);
        animation.ChangeAnimationClip_Flush();
        // Set last, so that a build that died halfway leaves it false and the next one loads the
        // clips again.
        animation.m_InitAnimation = true;
    }

    /// <summary>A list of its own: the skills may change while their clips load.</summary>
    private static List<(AnimState State, Skill? Skill)> GetSkillMotions(ActiveSkillController skills) =>
    [
        .. skills.Attacks.Select((skill, i) => (AnimState.Attack + i, (Skill?)skill)),
        .. skills.Skills.Select((skill, i) => (AnimState.Skill01 + i, (Skill?)skill)),
        (AnimState.Evade, skills.SkillEvade),
        (AnimState.AwakenTransform, skills.SkillAwakenTransform),
        (AnimState.AwakenTransformAttack, skills.SkillAwakenTransformAttack),
        .. skills.SkillSpecialize.Select((skill, i) => (AnimState.Specialize01 + i, (Skill?)skill)),
    ];

    /// <summary>
    /// Switches the objects and leaves Visual.Enabled alone, so hair hidden by a helmet stays
    /// hidden when the model is shown again.
    /// </summary>
    private void SetLodObjectsActive(bool active)
    {
        foreach (var visual in LodLevels.SelectMany(level => level.Visuals))
        {
            if (visual.Exists())
                visual.Owner.Active = active;
        }
    }

    /// <summary>Waits for a part from the manager's pool. It is missing when its template is.</summary>
    private sealed class PartRequest : Wait
    {
        private bool m_Delivered;

        /// <summary>
        /// With a spare part the callback runs inside this constructor, and the wait is over before
        /// it begins. A null part counts as delivered too, or the routine would wait forever for a
        /// missing template.
        /// </summary>
        public PartRequest(string path, SceneObject? parent, bool active = true) => CharacterManager.instance.GetPartsAsync(path, parent, part =>
        {
            (Part, m_Delivered) = (part, true);
            // The pool hands parts out active, so a part that is to stay hidden is switched off
            // here.
            if (part.Exists())
                part.Active = active;
        });

        public SceneObject? Part { get; private set; }
        public override bool KeepWaiting => !m_Delivered;
    }
}
