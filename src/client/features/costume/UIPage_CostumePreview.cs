/*
 * Shows a product of the shop on a figure made from the selected character. OnOpen and OnShow both
 * lead to TryOn, which takes a fresh copy of the character each time and puts it on the lobby's
 * model or, outside the lobby, on a figure of its own. UI_CharacterInfo_Preview then dresses that
 * figure. The figure for the field is held in a static field until LeaveStage destroys it.
 */
using Engine;

/// <summary>A costume of the shop, on a copy of the player's character.</summary>
public sealed class UIPage_CostumePreview : UIPage_Figure
{
    private static CharacterObject? m_FieldCostumePreviewCharacterObject;

    /// <summary>The shop sets it before it opens the page.</summary>
    public static ShopDisplayData? m_DisplayItem { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.CostumePreviewTitle;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Must come before TryOn, which fetches this screen and uses it without a null check.
        LoadUI<UI_CharacterInfo_Preview>();
        OnPrevEvent = m_parent.BackTo;
        TryOn();
    }

    protected override void OnShow()
    {
        base.OnShow();
        TryOn();
    }

    protected override void LeaveStage()
    {
        base.LeaveStage();
        DestroyFigure(m_FieldCostumePreviewCharacterObject);
        // The field is static and outlives the page, so it must not go on pointing to a destroyed
        // figure.
        m_FieldCostumePreviewCharacterObject = null;
    }

    /// <summary>Dressing the copy leaves the character as it is.</summary>
    private static CharacterObjectData CopyOf(CharacterObjectData character)
    {
        var copy = new CharacterObjectData();
        copy.SetTableData(character.Record);
        copy.CopyLooks(character);
        return copy;
    }

    private void TryOn()
    {
        // Without a selected character or a product the stage stays as it is.
        if (Selected is not { } character || m_DisplayItem is null)
            return;

        var figure = IsInLobby ? SetLobbyPreviewMode(CopyOf(character)) : SetFieldPreviewMode(CopyOf(character));
        if (figure.Exists())
            GetUI<UI_CharacterInfo_Preview>()!.UpdateView(m_DisplayItem, figure);
    }

    private static CharacterObject? SetLobbyPreviewMode(CharacterObjectData copy)
    {
        SetLobbyInventoryMode(copy);
        // Null while the lobby has no model; TryOn then skips the dressing.
        return Main_Lobby.Instance.PreviewCharacter is var model && model.Exists() ? model.Get<CharacterObject>() : null;
    }

    private CharacterObject? SetFieldPreviewMode(CharacterObjectData copy)
    {
        m_FieldCostumePreviewCharacterObject = CreateFigure(copy);
        SetStage();
        PreviewFigure(m_FieldCostumePreviewCharacterObject);
        return m_FieldCostumePreviewCharacterObject;
    }
}
