using System.Numerics;
using Engine;

// The assembled model, built in one call:  Object > Model > Bone (what the base template brought) and SkinnedMesh (the parts).
public sealed partial class CharacterObject
{
    private const int EquipSlots = (int)E_CHARACTER_EQUIP_SLOT.MAX;

    /// <summary>The model has its skeleton.</summary>
    public bool m_baseCreate { get; private set; }

    /// <summary>The model was complete at least once.</summary>
    public bool m_loadedParts { get; private set; }

    /// <summary>A stepwise build has put the parts on, and they are current. Clear it to have the next build look at them again.</summary>
    public bool m_enabledParts { get; set; }

    /// <summary>A film or a skill shows the player alone.</summary>
    public bool IsHiddenWithOtherPlayers => CharacterType == CharacterTypes.NetPlayer && CharacterManager.instance.ShowNetPlayers.IsLock;

    public RimEffectPropertyAdapter? HitEffectAdapter { get; private set; }

    /// <summary>Raised at the end of every build, also of one that found no templates.</summary>
    public XAction<CharacterObject> OnCharacterLoadEnd { get; } = new();

    private LivingObjectAppearanceData_Character Looks => Appearance.CharacterData;
    private CharacterPartsGameObjectInformation Frame => Looks.PartGameObjectInfo ??= new(this);
    private Equipments Worn => CharacterData.Equipments;
    private SceneObject ModelHolder => Owner.FindPath("Object") is var holder && holder.Exists() ? holder : new("Object", Owner);

    public string GetBasePrefabName() =>
        CharacterType is CharacterTypes.Preview or CharacterTypes.SkillAnimationView or CharacterTypes.FieldPreview ? "BasePreview" : "BaseField";

    public void CreateCharacterBase(CharacterTypes kind)
    {
        CharacterType = kind;
        MountBase(CharacterManager.instance.GetParts(Looks.BasePrefabPath + GetBasePrefabName(), ModelHolder), UseHitEffect);
    }

    /// <param name="useHighQualityModel">Such models are previews, whose parts appear without a flash.</param>
    public void UpdateCharacterParts(bool useHighQualityModel, bool isCreate)
    {
        var (looks, names) = (Looks, Looks.PartNameInfo);
        SetBaseFacePrefabPath();
        looks.FacePartsInfo = UpdateCharacterPart(names.m_FormFace, looks.FacePartsInfo, out _, useHighQualityModel, isWing: false);
        for (var i = 0; i < EquipSlots; i++)
        {
            var slot = (E_CHARACTER_EQUIP_SLOT)i;
            SetBasePrefabPath(slot);
            looks.EquipPartsInfo[i] = UpdateCharacterPart(names.m_PartNames[i], looks.EquipPartsInfo[i], out _, useHighQualityModel, slot == E_CHARACTER_EQUIP_SLOT.WING);
            UpdateEquipEffect(slot);
            UpdateCostumePartColor(slot.ToEquipCostumeSlotType());
        }
        SetClassPrefabPath();
        looks.HairPartsInfo = UpdateCharacterPart(names.m_FormHair, looks.HairPartsInfo, out _, useHighQualityModel, isWing: false);

        ApplyFormColors();
        UpdateHeadVisible(useHighQualityModel);
        UpdateWingVisible();
        if (isCreate && BaseModelObject.Exists())
        {
            // The animator starts over, now with all that it moves.
            BaseModelObject.Active = false;
            BaseModelObject.Active = true;
        }
        m_loadedParts = true;
        OnCharacterLoadEnd.DoEach(this);
    }

    public void ConnectEffectHelperGroup()
    {
        if (BaseModelObject.Exists() && BaseModelObject.Get<EffectHelperGroup>() is var helpers && helpers.Exists())
            m_effectHelperGroup = helpers;
    }

    public void OnCharacterLoadCompleted(CharacterObject character)
    {
        if (CharacterType == CharacterTypes.NetPlayer && IsTransforming && HasTransformModel)
        {
            Frame.ChangeFromSkinnedMeshObjectToAwakenObject();
            Controllers.AnimationController.ChangeAwakenController();
            Controllers.AnimationController.SyncPrevAnim();
        }
        else
        {
            Frame.SetVisibleSkinnedMeshObject(true);
        }
        HideWithOtherPlayers();
    }

    /// <summary>For a body that was just put on show.</summary>
    private void HideWithOtherPlayers()
    {
        if (IsHiddenWithOtherPlayers)
            Frame.ShowBody(false);
    }

    private static void PlaceAtOrigin(SceneObject item, SceneObject parent)
    {
        item.SetParent(parent);
        (item.LocalPosition, item.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    private void MountBase(SceneObject? model, bool withHitEffect)
    {
        if (!model.Exists())
        {
            Debug.LogError($"no template '{Looks.BasePrefabPath}{GetBasePrefabName()}': the character has no model");
            return;
        }

        SetModel(model);
        var bones = Frame.BoneRootObject = new("Bone", model);
        while (model.Children[0] is var child && child != bones)
            child.SetParent(bones);

        Frame.SkinnedMeshGameObject.SetParent(model);
        if (withHitEffect)
            HitEffectAdapter = Frame.SkinnedMeshGameObject.GetOrAddComponent<RimEffectPropertyAdapter>();
        FinishBase();
    }

    private void SetModel(SceneObject model)
    {
        BaseObject = ModelHolder;
        BaseModelObject = Frame.BaseGameObject = model;
        model.Name = "Model";
        PlaceAtOrigin(model, BaseObject);
        model.LocalScale = Vector3.One;
    }

    private void FinishBase()
    {
        ConnectEffectHelperGroup();
        CreatePersistentEffect();
        Frame.UpdateHeadTransform();
        m_baseCreate = true;
    }

    /// <summary>Parts that were just put on are unpainted even when the colour is the old one.</summary>
    private void ApplyFormColors()
    {
        Looks.SetHairColor(Looks.PartNameInfo.m_FormHairColor);
        Looks.SetSkinColor(Looks.PartNameInfo.m_FormSkinColor, forceUpdate: true);
        Looks.SetEyeColor(Looks.PartNameInfo.m_FormEyeColor, forceUpdate: true);
    }
}
