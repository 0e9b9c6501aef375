/*
 * Creates the class and character figures and moves them on and off the visible stage. UpdateView
 * calls BringOn, which makes a figure through Model unless there is one already, and
 * SetCharacterPosition puts it and its pet at the realm's locations. Hiding does not switch
 * figures off: it moves them to the other realm's stage, so it needs SelectedRealmIndex to be set.
 */
using Engine;

// The figures: one stands on the realm's stage, the others where they are not seen.
public sealed partial class UI_CharacterCreate
{
    private static Main_CreateCharacter.PropertyCollection_Locations Places => Main_CreateCharacter.Instance.Locations;

    /// <summary>Dresses a figure in one of its class's outfits.</summary>
    public static void Equip(CharacterObjectData? characterData, CharacterPreviewData? previewData)
    {
        if (characterData is not null)
            previewData?.Dress(characterData);
    }

    public void SetCharacterPosition(int realm, CharacterObject? character)
    {
        var place = Places.GetCharacterLocation(realm);
        if (!character.Exists() || !place.Exists())
            return;

        (character.Owner.Position, character.Owner.Rotation) = (place.Position, place.Rotation);
        // A pet for which the realm has no location stays where it is.
        if (character.PetObject is var pet && pet.Exists() && Places.GetPetLocation(realm, pet.PetIndex) is var petPlace && petPlace.Exists())
            (pet.Owner.Position, pet.Owner.Rotation) = (petPlace.Position, petPlace.Rotation);
    }

    public void HideAllCharacter()
    {
        // With no class selected, the next UpdateView treats its class as a different one and sets
        // up the preview again.
        SelectedCharacterIndex = INVALID_INDEX;
        HideCharacterObjects(INVALID_INDEX, INVALID_INDEX);
    }

    public void HideCharacterObjects(int exceptCharacterIndex, long exceptCharacterNumber)
    {
        if (SelectedRealmIndex < 0)
            return;

        // The other realm's stage is dark.
        var unseen = SelectedRealmIndex == SystemDefine.RealmID.Realm1 ? SystemDefine.RealmID.Realm2 : SystemDefine.RealmID.Realm1;
        foreach (var figure in Model.GetExcludeCharacterObjects(exceptCharacterIndex, exceptCharacterNumber))
            SetCharacterPosition(unseen, figure);
    }

    private void BringOn(int realm, int characterIndex, CharacterObjectData? data, bool skillAnimationOn)
    {
        var number = data?.CharacterNumber ?? Model.NoCharacter;
        // A figure that exists is not built again. Only a class without a character returns to its
        // default outfit, and not when it is about to show a skill.
        if (Model.IsPreviewCharacterCreated(data, characterIndex, number))
        {
            if (data is null && !skillAnimationOn)
                m_characterInfo.PreviewSet(DefaultOutfit(characterIndex), characterIndex, INVALID_INDEX);
            return;
        }

        var figure = data is null ? Model.CreatePreviewCharacterFromIndex(characterIndex, isAwakenPreview: false) : Model.CreatePreviewCharacter(data, isAwakenPreview: false);
        if (!figure.Exists())
            return;

        if (data is null)
            m_characterInfo.PreviewSetIcons(DefaultOutfit(characterIndex));
        // Only the buttons here have it act: the player's keys would move figures that nobody sees.
        InputManager.instance.CreateGameCommandTranslator(figure.Owner).UnregisterCommandListener();
        // Comes before the placing, which moves the pet only if it exists.
        figure.LoadPreviewPetObject();
        SetCharacterPosition(realm, figure);
        m_characterInfo.SetStandIdleTrigger(figure);
    }

    private static int DefaultOutfit(int characterIndex)
    {
        var reference = CharacterDataTable.instance.GetItemFromPool(characterIndex)?.RefPreviewIndex;
        // This is a position in the class's list, not a row's Index: with rows 11, 12 and 13 and
        // reference 12 it is 1. A missing list gives 0, and so does a reference that is not found,
        // as Max lifts the −1 of FindIndex.
        return Math.Max(0, CharacterPreviewDataTable.instance.GetItemsAtCharIndex(characterIndex)?.FindIndex(row => row.Index == reference) ?? 0);
    }
}
