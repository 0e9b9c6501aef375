/*
 * Small screens, rows and items that the list tests and the pictures share. A Rows attribute names
 * the row types of a list; the ally list has one kind, while the story list picks a row by its
 * DataType, which is matched to the type of the item. Rows get their items from the list and copy
 * them into labels.
 */
using Engine;

namespace Tests.UI;

// Lists as screens write them. The files for them stand in the tests that need one.

public sealed record Ally(string Name, int Level);

public sealed class UI_TestAllies : UIPopup
{
    public Label m_Count;
    [Rows(typeof(UI_TestAllyRow))] public UI_ScrollViewTemplate m_Allies;

    public List<string> Clicked { get; } = [];

    /// <summary>
    /// The list must already be in its field when the screen wakes. The cast expects allies only,
    /// which Show provides.
    /// </summary>
    public override void OnAwake() => m_Allies.SetOnClickSlot((index, data) => Clicked.Add($"{index} {((Ally)data!).Name}"));

    public void Show(int count)
    {
        // Levels run from 0 to 59 and begin again, so ally 60 has level 0.
        m_Allies.SetData(Enumerable.Range(0, count).Select(index => new Ally($"Ally {index}", index % 60)));
        m_Count.Text = $"{count}";
    }
}

public sealed class UI_TestAllyRow : ScrollViewSlot
{
    public Label m_Name;
    public Label m_Level;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type leaves the labels as they were, with the text of the item shown
        // before.
        if (data is Ally ally)
            (m_Name.Text, m_Level.Text) = (ally.Name, $"{ally.Level}");
    }
}

public sealed record Chapter(string Title);

public sealed record Episode(string Title);

public sealed class UI_TestStory : UIPopup
{
    [Rows(typeof(UI_TestChapterRow), typeof(UI_TestEpisodeRow))] public UI_ScrollViewTemplateMultiple m_Story;
}

public abstract class UI_TestStoryRow : UI_ScrollViewTemplateMultipleSlot
{
    public Label m_Title;

    /// <summary>
    /// Tells a row that was given other data from one that merely stayed in view.
    /// </summary>
    public int Changes { get; private set; }

    public override void OnDataChanged(object? oldData, object? newData) => Changes++;
}

public sealed class UI_TestChapterRow : UI_TestStoryRow
{
    public override Type DataType => typeof(Chapter);

    /// <summary>
    /// A row without a chapter shows an empty title, so nothing remains of its last item.
    /// </summary>
    public override void UpdateView() => m_Title.Text = (Data as Chapter)?.Title ?? "";
}

public sealed class UI_TestEpisodeRow : UI_TestStoryRow
{
    public override Type DataType => typeof(Episode);

    public override void UpdateView() => m_Title.Text = (Data as Episode)?.Title ?? "";
}
