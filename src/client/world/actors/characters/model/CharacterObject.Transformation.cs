using System.Collections;
using Engine;

// Going into the second body and out of it. The server's messages set the state; the animation's events swap the bodies.
public sealed partial class CharacterObject
{
    private readonly List<SceneObject> m_soulWeaponEffects = [];
    private Routine? m_AwakenStartComplete;
    private float m_capsuleHeight;

    /// <summary>The second body is taller than the first, and its name stands above both.</summary>
    public override float ColliderHeight => Math.Max(base.ColliderHeight, m_capsuleHeight);

    public E_AWAKEN_TRANSFORMATION_STATE AwakenTransformState { get; set; }

    /// <summary>The server's end of a transformation is being applied.</summary>
    public bool IsCancelAwakenTransform { get; set; }

    private bool IsTransforming => AwakenTransformState is E_AWAKEN_TRANSFORMATION_STATE.ON_CHANGING or E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED;
    private bool HasBegunTransformation => IsTransforming || AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.ON_WAITING_USE_SKILL;

    public void AwakenTransformStart()
    {
        if (m_AwakenStartComplete is not { IsRunning: true })
            m_AwakenStartComplete = StartRoutine(Co_AwakenTransformStart());
    }

    /// <summary>Another skill may have cut the motion short whose events swap the bodies.</summary>
    public void CompleteTransformation()
    {
        if (!HasTransformModel || Frame.IsChangedModelAwakenObject())
            return;

        // The new body has no such skill. Any other motion goes on.
        if (IsSkillState(Controllers.LivingObjectUtilityController.AIState))
            SetAiState(AIStateTypes.Idle);
        Frame.ChangeFromSkinnedMeshObjectToAwakenObject();
        Controllers.AnimationController.ChangeAwakenController();
        Controllers.AnimationController.SyncPrevAnim();
        if (BaseModelObject.Exists())
            BaseModelObject.Active = false;
        HideWithOtherPlayers();
    }

    /// <summary>It also cancels a start that still waits for the body.</summary>
    public void AwakenTransformEnd()
    {
        StopRoutine(m_AwakenStartComplete);
        if (Controllers.AwakenTransformWeaponAnimationController is var weapon && weapon.Exists())
            weapon.Clear();
        StartRoutine(Co_AwakenTransformEnd());
    }

    /// <summary>Takes the skills and stats of the body that the character is in now.</summary>
    public void SetAwakenTransformation(E_CHARACTER_PRESET_TYPE presetType, SkillPreset skillPreset, StatusList statusData, SkillCoolTimeInfo[] coolTimes)
    {
        UpdateStatus(statusData);
        CharacterData.SetSkillPreset(skillPreset, statusData);
        Controllers.BController.UpdateAwakenTransformData();
        Controllers.ActiveSkillController.SetSkillCoolDownTime(coolTimes, false);
        if (CharacterType != CharacterTypes.Player)
            return;

        if (UIManager.instance.Get<UI_PlayActionButtons>() is var buttons && buttons.Exists())
            buttons.UpdateSlotPad();
        if (Controllers.BController is PlayerController player)
            player.UpdateGameCommandTranslator();
    }

    public void SC_AwakenTransformationEnd(SC_AwakenTransformationEnd packet)
    {
        IsCancelAwakenTransform = true;
        StartRoutine(Co_EndByServer(packet));
    }

    private IEnumerator Co_EndByServer(SC_AwakenTransformationEnd packet)
    {
        AwakenTransformState = E_AWAKEN_TRANSFORMATION_STATE.ON_BURNING;
        SetAwakenTransformation(E_CHARACTER_PRESET_TYPE.A_TYPE, packet.skillPreset, packet.statusData, packet.skillPresetCoolTime);
        AwakenTransformEnd();
        UserDataStorage.AwakenTransformGaugeInformation.Value.AwakenTransformBurningEndServerTime = packet.burnigEndServerTime;
        yield return null;
        IsCancelAwakenTransform = false;
    }

    private IEnumerator Co_AwakenTransformStart()
    {
        // The flag stays set while a destroyed body is being built anew.
        while (!m_CreatedAwakenTransformObj || m_AwakenTransformObjectCorutine is { IsRunning: true } || !Frame.AwakenTransformBaseObject.Exists())
            yield return null;

        if (CharacterType == CharacterTypes.Player && Controllers.BController.Exists())
        {
            Controllers.ActiveSkillController.ClearResponseWaitSkill();
            Controllers.LivingObjectUtilityController.SetAiState(AIStateTypes.AwakenTransform);
        }
        if (Frame.AwakenTransformBaseObject.Get<CapsuleCollider>() is var body && body.Exists())
            SetCapsule(body.Center, body.Radius, body.Height);
        UpdateWingVisible();
        Controllers.MovingController.SetEnableSprint(false);
        Controllers.ChangeAnimationEventController(true);
        CreateSoulWeaponEffects();
        CheckAirRoutes();
    }

    private IEnumerator Co_AwakenTransformEnd()
    {
        while (!m_CreatedAwakenTransformObj)
            yield return null;

        foreach (var effect in m_soulWeaponEffects.Where(effect => effect.Exists()))
            effect.Destroy();
        m_soulWeaponEffects.Clear();

        SetCapsule(m_OriginCapsuleCenter, m_OriginCapsuleRadius, m_OriginCapsuleHeight);
        Controllers.MovingController.SetEnableSprint(true);
        UpdateWingVisible();
        if (BaseModelObject.Exists())
            BaseModelObject.Active = true;
        Controllers.ChangeAnimationEventController(false);
        Controllers.AnimationController.InitController(true);

        // Before the second body is hidden, as its animator then forgets how far the motion has come.
        Controllers.AnimationController.SyncPrevAnim();
        Frame.ChangeFromAwakenObjectToSkinnedMeshObject();
        HideWithOtherPlayers();
        CheckAirRoutes();
        CharacterManager.EquipRimEffectAfterAwakenTransformEnd(this);
        UpdateEquipEffect();

        // Who came into sight in his second body has none yet.
        if (m_PersistentEffects.Count == 0)
            CreatePersistentEffect();
    }

    private void SetCapsule(System.Numerics.Vector3 center, float radius, float height)
    {
        m_capsuleHeight = height;
        if (Owner.Get<CapsuleCollider>() is var capsule && capsule.Exists())
            (capsule.Center, capsule.Radius, capsule.Height) = (center, radius, height);
    }

    private void CreateSoulWeaponEffects()
    {
        if (Worn.GetEquippedSoulItem(E_CHARACTER_SOUL_ITEM_SLOT.WEAPON) is not { } weapon || !Frame.AwakenTransformWeaponSkinnedMeshObject.Exists()
            || SoulItemEnchantEffectDataTable.instance.Get(weapon.itemData.Index, weapon.enchant_level) is not { EffectFilename: not "" } row
            || GameResourceManager.instance.LoadFromPool<SceneObject>(row.EffectFilename, GameResourceManager.PoolTypes.WeaponEffect) is var template && !template.Exists())
            return;

        foreach (var mesh in Frame.AwakenTransformWeaponSkinnedMeshObject.GetAllBelow<ModelVisual>(inactiveToo: true))
        {
            m_soulWeaponEffects.Add(template.Copy());
            PlaceAtOrigin(m_soulWeaponEffects[^1], mesh.Owner);
        }
    }

    /// <summary>The second body cannot fly.</summary>
    private void CheckAirRoutes()
    {
        if (IsPlayer() && SceneManager.instance.CurrentScene is { Type: not SceneData.SceneType.GameSystem } scene)
            WayPointManager.instance.CheckAndDisableAirRoutes(scene.SceneID);
    }
}
