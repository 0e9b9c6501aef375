/*
 * Brings the model of a standing character in line with its data. UpdateCharacterParts goes
 * through the equipment slots and then does hair, face, wings, effects and pet, while UpdateForm
 * shows single choices without storing them in the data. Both replace a part by handing the old
 * CharacterPartsInfo to the character and keeping the one returned, which the next change starts
 * from. Newly added equipment lights up through EquipRimEffect unless it is a preview. The second
 * body for the transformation is handled apart from these, by way of NeedsTransformModel.
 */
using Engine;

// Changing the parts of a character that already stands.
public sealed partial class CharacterManager
{
    /// <summary>
    /// How long the light is held, without the half second before and the 0.3 seconds of fading
    /// after it.
    /// </summary>
    public const float EquipFlashSeconds = 2.5f;

    /// <summary>Lights up a part that was just put on, holds the light for <paramref name="duration"/> and lets it fade.</summary>
    public static void EquipRimEffect(SceneObject? characterPart, float duration)
    {
        const float FirstPower = 20, HeldPower = 5, Exponent = 0.5f, Brightness = 0.07f;
        // A part that already has an adapter is left alone, so a flash still running is not joined
        // by a second one.
        if (!characterPart.Exists() || characterPart.Get<RimEffectPropertyAdapter>().Exists())
            return;

        var rim = characterPart.Add<RimEffectPropertyAdapter>();
        rim.RimBrightness = Brightness;
        (rim.rimPower.destinationValue, rim.rimExponential.destinationValue) = (FirstPower, Exponent);
        // The steps run one after another: the power falls from 20 to 5 in 0.5 seconds, holds, and
        // reaches 0 in 0.3 seconds. With EquipFlashSeconds that makes 3.3 seconds. Destroying the
        // adapter at the end is what lets the same part flash again.
        Tweens.Sequence()
            .Append(rim.DORimEffect(HeldPower, 0.5f).Eased(Ease.OutQuad))
            .AppendPause(duration)
            .Append(rim.DORimEffect(0, 0.3f).Eased(Ease.InOutQuad))
            .On(rim)
            .WhenComplete(rim.Destroy);
    }

    /// <summary>
    /// A duration of 0 leaves out the hold, so each object of the parts lights up for only 0.8
    /// seconds.
    /// </summary>
    public static void EquipRimEffectAfterAwakenTransformEnd(CharacterObject characterObject)
    {
        foreach (var item in characterObject.Appearance.CharacterData.AllParts.SelectMany(part => part.Objects))
            EquipRimEffect(item, 0);
    }

    /// <param name="isPreview">Uses the finest templates and flashes nothing.</param>
    public void UpdateCharacterParts(CharacterObject characterObject, bool isPreview)
    {
        // Avatars are not dressed from their data here, except in a preview.
        if (!isPreview && characterObject.IsAvatar)
            return;

        for (var slot = E_CHARACTER_EQUIP_SLOT.WEAPON; slot < E_CHARACTER_EQUIP_SLOT.MAX; slot++)
        {
            UpdateCharacterPart(characterObject, slot, isPreview);
            // The colour follows the part, so that it is applied to the one now worn.
            characterObject.UpdateCostumePartColor(slot.ToEquipCostumeSlotType());
        }

        var looks = characterObject.Appearance.CharacterData;
        looks.HairPartsInfo = UpdateFormPart(characterObject, E_CHARACTER_FORM.HAIR, null, looks.HairPartsInfo, isPreview);
        looks.OnHairChanged();
        // These steps come after equipment and hair have been replaced, so they work on the new
        // parts and not on the ones just removed.
        characterObject.UpdateHeadVisible(isPreview);
        characterObject.UpdateWingVisible();
        characterObject.UpdateEquipEffect();
        characterObject.UpdateCharacterFace(isPreview);
        characterObject.UpdatePetObject();
    }

    /// <summary>
    /// Shows the item from GetShownItem, or the class's default for the slot if there is none. If
    /// neither gives an item with a prefab name, the part already on the model stays.
    /// </summary>
    public void UpdateCharacterPart(CharacterObject characterObject, E_CHARACTER_EQUIP_SLOT partSlot, bool isPreview)
    {
        var (data, looks) = (characterObject.CharacterData, characterObject.Appearance.CharacterData);
        var shown = data.Equipments.GetShownItem(partSlot);
        var item = shown?.itemData ?? ItemDataTable.instance.GetItemFromPool(data.Record?.GetDefaultItemIndex(partSlot) ?? 0);
        if (item.IsNull || item.PrefabName == "")
            return;

        var isWing = partSlot == E_CHARACTER_EQUIP_SLOT.WING;
        // The path must be set before the part is loaded below. A default wing, with no item
        // shown, is then redirected to the common wing folder.
        characterObject.SetBasePrefabPath(partSlot);
        if (isWing && shown is null)
            looks.BasePrefabPath = CharacterPaths.Wings;

        var part = characterObject.UpdateCharacterPart(item.PrefabName, looks.EquipPartsInfo[(int)partSlot], out var changed, isPreview, isWing);
        // The returned part is stored even if nothing changed or this is a preview; only the flash
        // depends on those two.
        looks.EquipPartsInfo[(int)partSlot] = part;
        if (!changed || isPreview)
            return;

        foreach (var added in part.Objects)
            EquipRimEffect(added, EquipFlashSeconds);
    }

    /// <summary>Shows the choices of the creation screen; a negative index leaves that one as it is.</summary>
    public void UpdateForm(CharacterObject characterObject, int faceIndex, int hairIndex, int hairColorIndex, int skinColorIndex, int eyeColorIndex)
    {
        var looks = characterObject.Appearance.CharacterData;
        if (faceIndex >= 0)
        {
            // The chosen index goes straight into the search for the model, and the character's
            // data keeps its own form.
            looks.FacePartsInfo = UpdateFormPart(characterObject, E_CHARACTER_FORM.FACE, faceIndex, looks.FacePartsInfo, highQuality: true);
            looks.OnFaceChanged();
        }
        if (hairIndex >= 0)
            looks.HairPartsInfo = UpdateFormPart(characterObject, E_CHARACTER_FORM.HAIR, hairIndex, looks.HairPartsInfo, highQuality: true);
        if (hairColorIndex >= 0)
            looks.SetHairColor(hairColorIndex);
        if (skinColorIndex >= 0)
            looks.SetSkinColor(skinColorIndex, forceUpdate: true);
        if (eyeColorIndex >= 0)
            looks.SetEyeColor(eyeColorIndex, forceUpdate: true);
        // Runs once at the end, when both the hair model and its colour are settled.
        looks.OnHairChanged();
    }

    /// <summary>Builds the second body of a character that can transform, and removes that of one that no longer can.</summary>
    public void CreateAwakenTransformObject(CharacterObject characterObject, bool useHighQualityModel)
    {
        if (NeedsTransformModel(characterObject))
            characterObject.CreateAwakenTransformObject(useHighQualityModel);
    }

    /// <inheritdoc cref="CreateAwakenTransformObject"/>
    public void AsyncCreateAwakenTransformObject(CharacterObject characterObject, bool useHighQualityModel)
    {
        if (NeedsTransformModel(characterObject))
            characterObject.AsyncCreateAwakenTransformObject(useHighQualityModel);
    }

    /// <summary>
    /// True only if the character can transform and has no second body yet, so repeated calls do
    /// not build another. If it cannot transform but still has one, that body is destroyed here and
    /// the answer is false. Missing part information counts as having none.
    /// </summary>
    private static bool NeedsTransformModel(CharacterObject character)
    {
        var hasModel = character.Appearance.CharacterData.PartGameObjectInfo is { } frame && frame.AwakenTransformBaseObject.Exists();
        if (character.CanAwakenTransform())
            return !hasModel;

        if (hasModel)
            character.DestroyAwakenTransformObject();
        return false;
    }

    private static CharacterPartsInfo UpdateFormPart(CharacterObject character, E_CHARACTER_FORM form, int? choice, CharacterPartsInfo old, bool highQuality)
    {
        // Equipping may have left another base path behind, such as the wing folder, so the class
        // path is set again before the form is loaded.
        character.SetClassPrefabPath();
        // UpdateCharacterParts passes null for the choice, UpdateForm the index picked on the
        // screen.
        var name = CharacterPartsPrefabNameInfo.FindFormName(character.CharacterData, form, choice);
        return character.UpdateCharacterPart(name, old, out _, highQuality, isWing: false);
    }
}
