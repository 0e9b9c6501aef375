using Engine;

/// <summary>
/// The opened list of a chooser of sort orders. Pressing an entry chooses it and turns its direction round; the owner sorts.
/// </summary>
public class UI_DropDownSort : BComponent
{
    /// <summary>An entry: a sort order and its direction.</summary>
    public sealed class DropItem : BComponent
    {
        private const string UpSprite = "ArrowBase_UP";
        private const string DownSprite = "ArrowBase_Down";

        private Action<DropItem>? m_OnClick;

        public Button m_Button;
        [Optional] public Label? m_Label;

        /// <summary>The arrow.</summary>
        [Optional] public Image? m_SortImage;

        /// <summary>What the entry sorts by, as its owner counts.</summary>
        public int m_Index;
        public bool m_UseUpDown = true;
        public bool m_IsUp;

        public int Index
        {
            get => m_Index;
            set => m_Index = value;
        }

        public bool IsUp
        {
            get => m_IsUp;
            set => m_IsUp = value;
        }

        public void SetOnClick(Action<DropItem>? onClick)
        {
            m_OnClick = onClick;
            m_Button.OnClick.Remove(OnClick);
            if (onClick is null)
                return;

            m_Button.OnClick.Add(OnClick);
            ShowArrow();
        }

        public void OnClick()
        {
            if (m_UseUpDown)
                m_IsUp = !m_IsUp;
            ShowArrow();
            m_OnClick?.Invoke(this);
        }

        public string GetName() => m_Label.Exists() ? m_Label.Text : "";

        public static Sprite? GetArrowImage(bool isUp) => GameResourceManager.instance.GetSpriteFromPool(isUp ? UpSprite : DownSprite);

        public void SetShow(bool show) => m_Button.Owner.Active = show;

        private void ShowArrow()
        {
            if (m_SortImage.Exists())
                m_SortImage.Sprite = GetArrowImage(m_IsUp);
        }
    }

    private Action<DropItem>? m_OnClick;
    private DropItem? m_Select;

    /// <summary>Says what is chosen while the list is closed.</summary>
    [Optional] public Label? m_SelectText;

    /// <summary>When the template names none, those that stand in the list.</summary>
    [Optional] public List<DropItem> m_DropItems = [];

    private List<DropItem> Items
    {
        get
        {
            if (m_DropItems.Count == 0)
                Owner.GetAllBelow(m_DropItems, inactiveToo: true);
            return m_DropItems;
        }
    }

    /// <summary>Takes the place of an earlier listener.</summary>
    public void SetOnClick(Action<DropItem>? onClick) => m_OnClick = onClick;

    public void OnClickToggle() => Owner.Active = !Owner.Active;

    public void SetShow(int index, bool show)
    {
        if (index >= 0 && index < Items.Count)
            Items[index].SetShow(show);
    }

    public int GetCount() => Items.Count;

    /// <summary>0 also while nothing is chosen.</summary>
    public int GetSelectIndex() => m_Select.Exists() ? m_Select.Index : 0;

    public DropItem? GetSelectItem() => m_Select;

    public void SetFirstText(string str) => m_SelectText.Write(str);

    protected override void WhenCreated()
    {
        foreach (var item in Items)
            item.SetOnClick(OnClickItem);
    }

    protected override void WhenDestroyed()
    {
        foreach (var item in Items)
            item.SetOnClick(null);
    }

    private void OnClickItem(DropItem item)
    {
        m_SelectText.Write(item.GetName());
        m_Select = item;
        m_OnClick?.Invoke(item);
        Owner.Active = false;
    }
}
