using Engine;

/// <summary>Tabs for the attributes of weapons, named and marked as the table of attributes says.</summary>
public class UI_TabControl_Attribute : UI_TabControl_Basic
{
    /// <summary>As long as the list of buttons; null where one stands for no attribute.</summary>
    public UI_TabButton_Attribute?[] AttributeTabButtonList => [.. TabButtonList.Select(static button => button as UI_TabButton_Attribute)];

    public override void OnAwake()
    {
        base.OnAwake();
        InitAttributeTabLabel();
        InitAttributeTabState();
    }

    public UI_TabButton_Attribute? GetAttributeButton(int index) => ButtonAt<UI_TabButton_Attribute>(index);

    /// <summary>0 when the tab stands for none.</summary>
    public int GetAttributeTypeByTabIndex(int tabIndex) =>
        GetAttributeButton(tabIndex) is var button && button.Exists() ? button.AttributeOptionType : 0;

    /// <summary>0 also when there is no such tab.</summary>
    public int GetTabIndexByAttributeType(int attributeType) =>
        Math.Max(0, Array.FindIndex(AttributeTabButtonList, button => button.Exists() && button.AttributeOptionType == attributeType));

    public void InitAttributeTabLabel()
    {
        foreach (var button in TabButtonList.OfType<UI_TabButton_Attribute>())
        {
            if (AttributeInfoDataTable.instance.GetItemFromPool(button.AttributeOptionType) is not { } attribute)
                continue;

            button.SetLabelTextByLocalKey(attribute.NameTextIndex);
            button.SetLabelImg(attribute.IconCircle);
        }
    }

    public void InitAttributeTabState()
    {
        foreach (var button in TabButtonList.OfType<UI_TabButton_Attribute>())
            button.InitButtonState();
    }
}

/// <inheritdoc cref="UI_TabControl_Attribute"/>
public class UI_TabButton_Attribute : UI_TabButton_Basic
{
    public int m_AttributeOptionType;
    [Optional] public Image? m_NormalImg;
    [Optional] public Image? m_SelectImg;
    [Optional] public Image? m_DisableImg;

    public int AttributeOptionType => m_AttributeOptionType;

    /// <summary>Without a sprite the image is hidden.</summary>
    public void SetLabelImg(Image? image, Sprite? sprite)
    {
        if (!image.Exists())
            return;

        image.Sprite = sprite;
        image.Owner.Active = sprite is not null;
    }

    public void SetLabelImg(Sprite? sprite)
    {
        SetLabelImg(m_NormalImg, sprite);
        SetLabelImg(m_SelectImg, sprite);
        SetLabelImg(m_DisableImg, sprite);
    }

    public void SetLabelImg(string? ImageName) =>
        SetLabelImg(string.IsNullOrEmpty(ImageName) ? null : GameResourceManager.instance.GetSpriteFromPool(ImageName));
}
