/*
 * Describes one row of the slot list and draws it. CharacterSlotData derives its state from the
 * realm element at each read, so a redraw picks up a new selection or restriction without new
 * data. UI_CharacterCreate_Slot turns that state into icons and texts, while Click decides what a
 * touch does.
 */
using Engine;

/// <summary>A slot of a realm, with its character if there is one.</summary>
public sealed record CharacterSlotData(UI_CharacterCreate_RealmElement Realm, CharacterUiOrderInfo? Character)
{
    /// <summary>
    /// Only an empty slot can be locked; characters already in a restricted realm can still be
    /// selected.
    /// </summary>
    public bool IsLocked => Character is null && Realm.GetCreateInfo == UserCreateStatus.RESTRICTED;
    public bool IsSelected => Character is not null && Character.charNo == Realm.SelectedCharacterNumber;

    public void Click()
    {
        // A locked slot only explains itself. An empty one that is not locked passes null on, as
        // there is no character to select.
        if (IsLocked)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.ITEM_CHANGETICKET_MSG_11);
        else
            Realm.OnClick_SlotButton(Character);
    }
}

/// <summary>A character in the list, or a place for a new one.</summary>
public sealed class UI_CharacterCreate_Slot : ScrollViewSlot
{
    private const float Dimmed = 0.4f;

    public SceneObject m_characterInfo;
    public Image m_imgJobIcon;
    public Label m_txtCharacterName;
    public Label m_txtJob;
    public Label m_txtLevel;
    public SceneObject m_selectSlot;

    /// <summary>The character is banned.</summary>
    public SceneObject m_banIcon;
    public SceneObject m_newIcon;

    /// <summary>The realm takes no new characters.</summary>
    public SceneObject m_limitIcon;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CharacterSlotData slot)
            return;

        m_characterInfo.Active = slot.Character is not null;
        m_limitIcon.Active = slot.IsLocked;
        // Together with the two lines above, this leaves exactly one of character, limit and new
        // shown.
        m_newIcon.Active = slot.Character is null && !slot.IsLocked;
        m_selectSlot.Active = slot.IsSelected;
        if (slot.Character is not { } order)
            return;

        // The order entry gives only the number and the flags; name, class and level come from the
        // character manager. If it lacks the character, the row logs that and keeps its former
        // texts.
        if (CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(order.charNo) is not { } character)
        {
            Debug.LogError($"UI_CharacterCreate_Slot.UpdateView : can't fine characterObjectData. character number is {order.charNo}");
            return;
        }

        m_banIcon.Active = order.restrictionBlocked;
        m_imgJobIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(character.IconClassEmblem);
        (m_txtCharacterName.Text, m_txtJob.Text, m_txtLevel.Text) = (character.CharacterNick, character.Name, $"Lv{character.Level}");
        // Needs a Group on m_characterInfo, as the result is used without a check.
        m_characterInfo.Get<Group>()!.Alpha = slot.IsSelected ? 1 : Dimmed;
    }
}
