/*
 * Holds the selection of the screen and derives the lists from it. Setting the chapter rebuilds
 * the goals, which selects a goal, which in turn picks a hint and a content for it, so a caller
 * sets only the topmost value that changes. The marks for selection and state are written into the
 * table's own row objects, where the slots read them. Chapter states have to be up to date before
 * a chapter is selected, because the choice of the goal depends on them.
 */
using Engine;

public sealed partial class UI_GrowAssignment
{
    /// <summary>What the screen shows and what is selected in it.</summary>
    public sealed class Model
    {
        private int m_SelectedChapterIndex = -1, m_SelectedGoalIndex = -1;
        private GuideDataPair? m_SelectedGuideDataPair;

        public List<GrowAssignmentChapterData> ChapterDataList { get; private set; } = [];
        public List<GoalAchieveDataPair> GoalDataPairList { get; private set; } = [];

        public int SelectedChapterIndex
        {
            get => m_SelectedChapterIndex;
            set
            {
                m_SelectedChapterIndex = value;
                // Compares with the chapter that is really shown, not with the index. For chapters
                // 11, 12 and 13 and the index -1, chapter 13 is marked.
                ChapterDataList.ForEach(chapter => chapter.ViewElement.Selected = chapter == GetSelectedChapterData());
                UpdateGoalDataSource();
            }
        }

        public int SelectedGoalIndex
        {
            get => m_SelectedGoalIndex;
            set
            {
                m_SelectedGoalIndex = value;
                // An index of -1, as set for an empty list, leaves no goal marked and no hint.
                GoalDataPairList.ForEach(pair => pair.GoalData.ViewElement.Selected = pair.GoalData.Index == value);
                UpdateSelectedGuideDataPair();
            }
        }

        private static GrowAssignmentDataTable Table => GrowAssignmentDataTable.instance;

        public void Initialize()
        {
            ChapterDataList = [.. Table.ChapterDataDictionary.Values.Where(static chapter => chapter.Realm == MissionViews.Realm).OrderBy(static chapter => chapter.Index)];
            // Has to precede the selection, which looks at the state of the chapter to find the
            // goal under way.
            UpdateChapterState();
            SelectedChapterIndex = UserDataStorage.GrowAssignmentInfo.CurrentChapterIndex;
        }

        /// <summary>The last one when the assignment is finished.</summary>
        public GrowAssignmentChapterData? GetSelectedChapterData() =>
            ChapterDataList.Find(chapter => chapter.Index == m_SelectedChapterIndex) ?? ChapterDataList.LastOrDefault();

        public GoalAchieveDataPair? GetSelectedGoalDataPair() => GoalDataPairList.Find(pair => pair.GoalData.Index == m_SelectedGoalIndex);

        public GuideDataPair? GetSelectedGuideDataPair() => m_SelectedGuideDataPair;

        /// <summary>
        /// False for an unknown product. With a limit of 1, it is true after 0 purchases and false
        /// after 1.
        /// </summary>
        public bool IsPurchasable(int productIndex) => ShopProductDataTable.instance.GetData((uint)productIndex) is { } product
            && ShopManager.instance.GetPurchaseCountForLimit(product.ProductIndex) < product.PurchaseLimitCount;

        public void UpdateChapterState() => ChapterDataList.ForEach(UserDataStorage.GrowAssignmentInfo.UpdateChapterState);

        /// <summary>Selects the first goal under way, or else the first.</summary>
        public void UpdateGoalDataSource()
        {
            var chapter = GetSelectedChapterData();
            GoalDataPairList = chapter is null ? [] : GrowAssignmentInformation.GoalsOf(chapter);
            // Only a chapter in the state Current is searched; in any other state the first goal
            // is taken.
            var underWay = chapter?.ViewElement.State == GrowAssignmentChapterStateTypes.Current
                ? GoalDataPairList.Find(static pair => pair.AchieveData.State == AchieveState.Progressing)
                : null;
            // Replaces the selection the user had made. An empty list gives -1.
            SelectedGoalIndex = (underWay ?? GoalDataPairList.FirstOrDefault())?.GoalData.Index ?? -1;
        }

        /// <summary>The first hint that applies; among those of one order, any.</summary>
        private void UpdateSelectedGuideDataPair()
        {
            // Null without a selected goal; no row equals null, so no hint is found.
            var group = GetSelectedGoalDataPair()?.GoalData.GuideIndex;
            m_SelectedGuideDataPair = Table.GuideDataList.Where(row => row.Index == group)
                .OrderBy(static row => row.Order).ThenBy(static _ => Chance.Source.Next())
                .Select(static row => new GuideDataPair(row, GrowAssignmentGuideCheckHelper.Check(row)))
                .FirstOrDefault(static guide => guide.Result != GrowAssignmentGuideResultTypes.Fail);
            // The pair starts with -1, so a content has to be drawn before the hint can be used.
            m_SelectedGuideDataPair?.UpdateSelectedContentsIndex();
        }

        /// <summary>A hint, the case of it that applies, and the content that it proposes.</summary>
        public sealed record GuideDataPair(GrowAssignmentGuideData GuideData, GrowAssignmentGuideResultTypes Result)
        {
            /// <summary>-1 when none can be proposed any more.</summary>
            public int SelectedContentsIndex { get; private set; } = -1;

            /// <summary>
            /// The name fills {0}; an index without a row gives null, which is formatted as empty
            /// text.
            /// </summary>
            public string Text => string.Format(
                IsCase1 ? GuideData.Case1Text : GuideData.Case2Text, ContentsLinkDataTable.instance.DataDictionary.GetValueOrDefault(SelectedContentsIndex)?.Name);

            private bool IsCase1 => Result == GrowAssignmentGuideResultTypes.Case1;

            public void UpdateSelectedContentsIndex()
            {
                // Validity is checked anew on each call, so the result can change from one press
                // to the next. The draw is among the valid contents and may give the same one
                // again.
                var contents = GrowAssignmentGuideCheckHelper.GetValidContents(IsCase1 ? GuideData.Case1Contents : GuideData.Case2Contents);
                SelectedContentsIndex = contents.Count > 0 ? contents[Chance.Source.Next(contents.Count)] : -1;
            }
        }
    }
}
