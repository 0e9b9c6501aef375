/*
 * Builds a table of stats from templates and computes its layout. Initialize groups the stats into
 * m_DisplayData; CreateStatusDisplayComponents destroys the old copies, makes rows, boxes and
 * lines from that plan and fills in values from the StatusCollection. In LayoutRebuild widths go
 * down and heights come back up: the group gives each row its width, the row divides it among its
 * boxes, and each box returns the height its lines need.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>A box of stats that belong together.</summary>
public sealed record StatusItemDisplayData(int UIOptionType, List<StatusData> StatusDataList, List<string> TempStatusNameList);

/// <summary>A row of one or two boxes.</summary>
public sealed record StatusColumnDisplayData(List<StatusItemDisplayData> StatusItemDisplayDataList);

/// <summary>
/// The names run crosswise: this holds the whole plan, and each StatusColumnDisplayData in it is
/// one row of boxes.
/// </summary>
public sealed record StatusRowDisplayData(List<StatusColumnDisplayData> StatusColumnDisplayDataList);

/// <summary>A whole collection of stats in titled boxes, two to a row.</summary>
public sealed class UI_StatusLayoutGroup : BComponent
{
    public const int BoxesPerRow = 2;

    private StatusRowDisplayData m_DisplayData = new([]);
    private CharacterObjectData? m_DataSource;
    private StatusCollection? m_StatusCollection;
    private bool m_UsePet;

    public UI_NameValueComponent m_LineTemplate;
    public UI_StatusLayoutElement m_BoxTemplate;
    public UI_StatusRowLayoutGroup m_RowTemplate;
    public Box m_ParentArea;
    public float m_Spacing = 3;

    public List<UI_StatusRowLayoutGroup> Items { get; } = [];

    /// <summary>Puts the top left corner of a child so far right of and below that of its parent.</summary>
    public static void Place(Box box, float x, float y)
    {
        // Anchors and pivot all go to the top left corner, (0, 1). The y axis points up, so a
        // distance downwards is negated: 10 and 20 give (10, -20).
        box.AnchorMin = box.AnchorMax = box.Pivot = Vector2.UnitY;
        box.Place = new(x, -y);
    }

    public void Initialize(CharacterObjectData dataSource, bool usePet)
    {
        // Subscribes for the first character only, so a later one doesn't add Refresh twice;
        // WhenDestroyed removes it. The overload that takes a collection doesn't subscribe.
        if (m_DataSource is null)
            PresetHandler.OnPresetIndexUpdated.Add(Refresh);
        m_DataSource = dataSource;
        Initialize(dataSource.StatusCurrent, usePet);
    }

    public void Initialize(StatusCollection? status, bool usePet)
    {
        (m_StatusCollection, m_UsePet) = (status, usePet);
        InitializeDisplayData();
        Place(rectTransform, 0, 0);
        CreateStatusDisplayComponents(status);
    }

    /// <summary>
    /// Makes the lines anew from the same collection; the plan of boxes stays, and the index isn't
    /// used.
    /// </summary>
    public void Refresh(int presetIndex) => CreateStatusDisplayComponents(m_StatusCollection);

    /// <summary>
    /// The pet view takes stats whose type isn't 0, the other view those with UIShow of 1 or more.
    /// Grouping yields no empty box, which Fill relies on when it reads the last stat.
    /// </summary>
    public void InitializeDisplayData() => Arrange(StatusDataTable.instance.GetItemsFromPool()
        .Where(stat => m_UsePet ? stat.UIOptionType != 0 : stat.UIShow >= 1)
        .GroupBy(stat => stat.UIOptionType)
        .OrderBy(group => group.Key)
        .Select(group => new StatusItemDisplayData(group.Key, [.. group.Order(Comparer<StatusData>.Create(StatusData.UIOrderComparer))], [])));

    /// <summary>Placeholder names, to judge a template by.</summary>
    public void InitializeToPresetData()
    {
        // These boxes have no StatusData, so they go with CreateStatusDisplayComponentsForTest;
        // Fill would fail on the empty list.
        string[] attack = ["공격력", "공격력 증가율", "치명타 확률", "치명타 피해 증가율", "스킬 피해 증가율"];
        Arrange(
        [
            new(0, [], [.. attack, .. attack]),
            new(0, [], ["방어력", "방어력 증가율", "치명타 확률 감소율"]),
            new(0, [], ["보조1", "보조2", "보조3", "보조4", "보조5", "보조6", "보조7", "보조8", "보조8", "보조9", "보조10"]),
        ]);
    }

    public void CreateStatusDisplayComponents(StatusCollection? statusCollection)
    {
        Clear();
        if (statusCollection is not null)
            CreateBoxes((box, data) => Fill(box, data, statusCollection));
    }

    public void CreateStatusDisplayComponentsForTest()
    {
        Clear();
        CreateBoxes((box, data) => data.TempStatusNameList.ForEach(name => AddLine(box, name, "000")));
    }

    public void LayoutRebuild()
    {
        // A row gets its width before its Rebuild, which divides it. Spacing follows the last row
        // too: heights of 200 and 150 give 203 + 153 = 356 at the default of 3.
        var (width, y) = (m_ParentArea.Width, 0f);
        foreach (var row in Items)
        {
            (row.Position, row.Width) = (new(0, y), width);
            y += row.Rebuild() + m_Spacing;
        }
        rectTransform.Size = new(width, y);
    }

    public void Clear()
    {
        Items.ForEach(row => row.Owner.DestroyNow());
        Items.Clear();
    }

    /// <summary>
    /// The boxes may be laid out before m_ParentArea has its final width, so the layout runs again
    /// at the end of the frame.
    /// </summary>
    protected override void WhenStarted() => StartRoutine(RebuildAtEndOfFrame());

    protected override void WhenDestroyed()
    {
        if (m_DataSource is not null)
            PresetHandler.OnPresetIndexUpdated.Remove(Refresh);
        m_DataSource = null;
    }

    private IEnumerator RebuildAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        LayoutRebuild();
    }

    /// <summary>
    /// Keeps the order of the boxes; five of them make rows of 2, 2 and 1.
    /// </summary>
    private void Arrange(IEnumerable<StatusItemDisplayData> boxes) =>
        m_DisplayData = new([.. boxes.Chunk(BoxesPerRow).Select(row => new StatusColumnDisplayData([.. row]))]);

    private void CreateBoxes(Action<UI_StatusLayoutElement, StatusItemDisplayData> fill)
    {
        foreach (var rowData in m_DisplayData.StatusColumnDisplayDataList)
        {
            var row = m_RowTemplate.ShowCopy(Owner);
            Items.Add(row);
            foreach (var boxData in rowData.StatusItemDisplayDataList)
            {
                var box = m_BoxTemplate.ShowCopy(row.Owner);
                row.Add(box);
                fill(box, boxData);
            }
        }
        LayoutRebuild();
    }

    private void Fill(UI_StatusLayoutElement box, StatusItemDisplayData data, StatusCollection stats)
    {
        (box.Title, box.Icon) = (data.StatusDataList[^1].UIOptionTypeName, data.StatusDataList[^1].UIOptionTypeSprite);
        foreach (var stat in data.StatusDataList)
        {
            // Health counts in whole points, as on its gauge.
            var type = (StatusData.StatusTypes)stat.StatusIndex;
            var amount = type == StatusData.StatusTypes.HP ? stats.GetTotalHp() : stats.GetValue(type);
            // The pet view leaves out stats of zero or less; the other view lists them.
            if (!m_UsePet || amount > 0)
                AddLine(box, stat.Name, StatusObjectData.GetDisplayString(stat, amount, 0, false));
        }
    }

    private void AddLine(UI_StatusLayoutElement box, string name, string value)
    {
        var line = m_LineTemplate.ShowCopy(box.Owner);
        line.Set(name, value);
        box.Add(line);
    }
}

/// <summary>Boxes of stats side by side, all as high as the highest.</summary>
public sealed class UI_StatusRowLayoutGroup : BComponent
{
    public float m_Spacing = 2;

    public float Width { get => rectTransform.Width; set => rectTransform.Width = value; }
    public float Height { get => rectTransform.Height; set => rectTransform.Height = value; }
    public Vector2 Position { set => UI_StatusLayoutGroup.Place(rectTransform, value.X, value.Y); }

    private List<UI_StatusLayoutElement> m_Items { get; } = [];

    public void Add(UI_StatusLayoutElement item) => m_Items.Add(item);

    public float Rebuild()
    {
        var height = 0f;
        foreach (var (i, box) in m_Items.Index())
        {
            // With a width of 400, two boxes and a spacing of 2, each share is 200 and each box
            // 199 wide, at 0 and 201, which leaves a gap of 2.
            var share = Width / m_Items.Count;
            // Two boxes get one column each, a lone box gets two. Column count and width are set
            // before box.Rebuild, which reads both.
            box.ColumnCount = UI_StatusLayoutGroup.BoxesPerRow / m_Items.Count;
            UI_StatusLayoutGroup.Place(box.rectTransform, i * share + (i > 0 ? m_Spacing / 2 : 0), 0);
            box.rectTransform.Width = share - m_Spacing / 2;
            height = Math.Max(height, box.Rebuild());
        }
        // The greatest height is known only after the loop, so making the boxes equal takes a
        // second pass.
        m_Items.ForEach(box => box.Height = height);
        return Height = height;
    }
}

/// <summary>A titled box of stat lines.</summary>
public sealed class UI_StatusLayoutElement : BComponent
{
    public Label m_Title;
    public Image m_Background;
    public Image m_Icon;
    public int m_ColumnCount = 2;
    public float m_ItemHeight = 50;
    public float m_TopOffset = 50;

    public string Title { set => m_Title.Text = value; }
    public string Icon { set => m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(value); }
    public float Height { get => rectTransform.Height; set => rectTransform.Height = value; }
    /// <summary>
    /// The setter keeps the count at 1 or more, as Rebuild divides by it.
    /// </summary>
    public int ColumnCount { get => m_ColumnCount; set => m_ColumnCount = Math.Max(1, value); }

    private List<UI_NameValueComponent> m_Items { get; } = [];

    public void Add(UI_NameValueComponent item) => m_Items.Add(item);

    public int Count() => m_Items.Count;

    public float Rebuild()
    {
        var lineWidth = rectTransform.Width / m_ColumnCount;
        Box.Of(m_Background.Owner).Size = new(rectTransform.Width, m_TopOffset);
        foreach (var (i, line) in m_Items.Index())
        {
            // Lines run left to right, then down: with two columns, index 3 goes to row 1, column
            // 1.
            var (row, column) = Math.DivRem(i, m_ColumnCount);
            UI_StatusLayoutGroup.Place(line.rectTransform, lineWidth * column, m_TopOffset + m_ItemHeight * row);
            line.rectTransform.Size = new(lineWidth, m_ItemHeight);
        }
        // Rounds the number of rows up: 5 lines in 2 columns need (5 + 1) / 2 = 3, so the defaults
        // give 50 + 50 * 3 = 200. The height is returned, not applied; the row sets it.
        return m_TopOffset + m_ItemHeight * ((m_Items.Count + m_ColumnCount - 1) / m_ColumnCount);
    }
}
