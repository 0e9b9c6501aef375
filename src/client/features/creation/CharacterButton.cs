using Engine;

/// <summary>A class that a new character can have.</summary>
public sealed class CharacterButton : UIBase
{
    private static readonly Color m_onColor = Color.White, m_offColor = Color.White.WithAlpha(0.4f);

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

        m_icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(record.IconClassPortrait);
        m_name.Text = record.Name;
    }

    public void OnOffSelected(int characterIndex) => m_selected.Active = characterIndex == Index;

    public void SetLit(bool isLit) => m_icon.Color = isLit ? m_onColor : m_offColor;
}

/// <summary>A class of the tree that the shown class belongs to.</summary>
public sealed class CharacterTreeButton : UIBase
{
    public Image m_CharacterIcon;
    public Label m_JobName;
    public SceneObject m_SelectedImage;

    /// <summary>−1 for none.</summary>
    public int CharacterIndex { get; private set; } = UI_CharacterCreate.INVALID_INDEX;

    /// <summary>A class that others awaken to.</summary>
    public bool m_Awaken { get; private set; }

    public bool Selected
    {
        get => m_SelectedImage.Active;
        set => m_SelectedImage.Active = value;
    }

    /// <param name="characterIndex">A class that there is not hides the button.</param>
    public void SetCharacterIndex(int characterIndex, bool awaken)
    {
        (CharacterIndex, m_Awaken) = (characterIndex, awaken);
        var record = CharacterDataTable.instance.GetItemFromPool(characterIndex);
        Owner.Active = record is not null;
        if (record is null)
            return;

        m_CharacterIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(record.IconClassEmblem);
        m_JobName.Text = record.Name;
    }
}
