/*
 * Provides growth assignment data at its defaults: a chapter table to which LoadPool adds nothing,
 * and a current chapter index of 0.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_GrowAssignmentInGame : UIBase;

public partial class GrowAssignmentChapterData;

public partial class GrowAssignmentDataTable : Singleton<GrowAssignmentDataTable>, ITable
{
    public Dictionary<int, GrowAssignmentChapterData> ChapterDataDictionary { get; } = [];

    public void LoadPool() { }
}

public partial class GrowAssignmentInformation
{
    public int CurrentChapterIndex => 0;
}
