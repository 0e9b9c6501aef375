using Engine;

/// <summary>A character in the list, or a place for a new one.</summary>
public sealed class UI_CharacterCreate_Slot : ScrollViewSlot
{
    public SceneObject m_characterInfo;
    public Image m_imgJobIcon;
    public Label m_txtCharacterName;
    public Label m_txtLevel;
    public SceneObject m_selectSlot;

    /// <summary>The character is banned, or on its way out.</summary>
    public SceneObject m_banIcon;
    public SceneObject m_newIcon;

    public override void UpdateView(object? data, bool isSelected)
    {
        var order = data as CharacterUiOrderInfo;
        m_characterInfo.Active = order is not null;
        m_newIcon.Active = order is null;
        m_selectSlot.Active = isSelected && order is not null;
        if (order is null || CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(order.charNo) is not { } character)
            return;

        m_banIcon.Active = order.restrictionBlocked || order.deleteReserved;
        m_imgJobIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(character.IconClassEmblem);
        m_txtCharacterName.Text = character.CharacterNick;
        m_txtLevel.Text = $"Lv{character.Level}  {character.Name}";
    }
}

/// <summary>A class that a new character can have.</summary>
public sealed class CharacterButton : UIBase
{
    public Image m_icon;
    public Label m_name;
    public SceneObject m_selected;

    /// <summary>The class; 0 for none.</summary>
    public int Index { get; private set; }

    public void Show(CharacterDataRecord? record)
    {
        Owner.Active = record is not null;
        Index = record?.Index ?? 0;
        if (record is null)
            return;

        m_icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem);
        m_name.Text = record.Name;
    }

    public void SetSelected(bool isSelected) => m_selected.Active = isSelected;
}
