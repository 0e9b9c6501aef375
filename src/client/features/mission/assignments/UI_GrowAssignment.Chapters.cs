/*
 * Shows the realm's chapters as a list, and the name, text, progress, reward and talks of the
 * selected one. A click on a slot sets the model's selection, which also rebuilds the goals and
 * the hint, and then has the parent redraw its areas. The slots read state and selection from the
 * ViewElement of the chapter data, so the model has to write these before a redraw. A click on a
 * waiting reward is passed on to the RewardController.
 */
using Engine;
using ChapterState = GrowAssignmentChapterStateTypes;

// The list of chapters, and the head of the selected one.
public sealed partial class UI_GrowAssignment
{
    /// <summary>Plays a talk above the screen.</summary>
    private static void ShowTalk(int index)
    {
        EventSayManager.instance.ShowEventSay(index);
        if (EventSayManager.instance.CurrentEventSayUI is var talk && talk.Exists())
            ChangeEventSayLayer(talk);
    }

    /// <summary>
    /// Lifts the talk's frame to the USER layer and puts it back into its former layer once the
    /// talk closes. The former layers are read before SetLayer, as they could not be recovered
    /// afterwards.
    /// </summary>
    private static void ChangeEventSayLayer(UI_EventSay talk)
    {
        var (frame, layer, subLayer) = (talk.uiFrame, talk.uiFrame.uiLayer, talk.uiFrame.subLayer);
        UIManager.instance.SetLayer(frame, UIFrame.Layer.USER, UIFrame.SubLayer.SYSTEM);
        talk.OnCloseEvent.Add(MoveBack);

        void MoveBack()
        {
            // Removes itself, so that a later closing of the same talk does not run it again.
            talk.OnCloseEvent.Remove(MoveBack);
            UIManager.instance.SetLayer(frame, layer, subLayer);
        }
    }

    [Record]
    public sealed class ChapterListPanels : Panels
    {
        public UI_ScrollViewTemplate m_ScrollView;

        public void UpdateView()
        {
            m_ScrollView.SetData(Model.ChapterDataList);
            // FindIndex gives -1 when no chapter is marked as selected; the list then starts at
            // position 0.
            m_ScrollView.Ensure(Math.Max(0, Model.ChapterDataList.FindIndex(static chapter => chapter.ViewElement.Selected)), true);
        }

        /// <summary>
        /// The position must lie within the list. The model is set first, because both the areas
        /// and the slots are redrawn from it.
        /// </summary>
        public void SelectChapter(int position)
        {
            Model.SelectedChapterIndex = Model.ChapterDataList[position].Index;
            m_Parent.UpdateChapterView();
            m_ScrollView.UpdateRect(true);
            m_ScrollView.Ensure(position, false);
        }

        protected override void Initialize() => m_ScrollView.SetOnClickSlot((position, _) => SelectChapter(position));
    }

    [Record]
    public sealed class ChapterInfoPanels : Panels
    {
        public Label m_TextName, m_TextDescription, m_TextPackageDescription, m_TextProgress;
        public UI_ItemSlotHolder m_ItemSlotHolder;
        public UIEffectLoader m_EffectLoaderActive, m_EffectLoaderGet;
        public Button m_ButtonPrologue, m_ButtonEpilogue;
        public SceneObject m_LockObject, m_ObjectCompleted, m_ObjectPrologueDisable, m_ObjectEpilogueDisable;

        public void UpdateView()
        {
            var (isLocked, isCompleted, goals) = (State == ChapterState.Lock, State == ChapterState.Completed, Model.GoalDataPairList);
            m_TextName.Text = Chapter.Name;
            m_TextDescription.Text = Chapter.Description;
            m_TextPackageDescription.Text = OffersPackage ? TextEnum.GROW_ASSIGNMENT_PACKAGE_DESC.Text() : "";
            // A completed chapter counts all its goals and a locked one none, whatever the
            // achievements say. With 3 of 5 goals reached, the numbers are 5 and 5 when completed,
            // 0 and 5 when locked, and 3 and 5 otherwise.
            m_TextProgress.Text = TextEnum.GROW_ASSIGNMENT_TITLE3.Text(goals.Count(goal => isCompleted || (!isLocked && goal.AchieveData.IsReached)), goals.Count);
            m_ItemSlotHolder.UpdateView(MissionViews.ItemOf(Chapter.RewardInfo));
            m_EffectLoaderActive.PlayWhile(State == ChapterState.CurrentDone);
            m_LockObject.Active = m_ObjectPrologueDisable.Active = isLocked;
            m_ObjectCompleted.Active = m_ButtonEpilogue.Owner.Active = isCompleted;
            m_ButtonPrologue.ShowIf(!isLocked);
            m_ObjectEpilogueDisable.Active = !isCompleted;
        }

        public void PlayRewardEffect() => m_EffectLoaderGet.Play();

        protected override void Initialize()
        {
            m_ItemSlotHolder.AddOnClick(OnItemSlotClick);
            m_ButtonPrologue.OnClick.Add(() => ShowTalk(Chapter.StartSay));
            m_ButtonEpilogue.OnClick.Add(() => ShowTalk(Chapter.EndSay));
        }

        private void OnItemSlotClick(ItemClient? item)
        {
            // Kept before the message box opens, so that a later OK still names the chapter that
            // was clicked.
            var chapter = Chapter.Index;
            // Without a waiting reward the click only shows the item. A claim asks first while the
            // package is on offer, because the offer holds only for the current chapter.
            if (State != ChapterState.CurrentDone)
                UI_RewardPopupUtility.ShowPopup(item, 0, true, null);
            else if (OffersPackage)
                UI_BMessageBox.ShowOkCancel(TextEnum.GROW_ASSIGNMENT_CHECK_TITLE, TextEnum.GROW_ASSIGNMENT_CHECK_DESC).OnOK = Claim;
            else
                Claim();

            void Claim() => m_Parent.m_RewardController.GetChapterReward(chapter);
        }
    }
}

public sealed class UI_GrowAssignmentChapterScrollviewSlot : ScrollViewSlot
{
    public SceneObject m_PanelDisabled, m_PanelSelected;
    public Label[] m_TextNames = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        // The marks come from the chapter itself; isSelected is not used.
        var chapter = (GrowAssignmentChapterData)data!;
        foreach (var label in m_TextNames)
            label.Text = chapter.Name;
        m_PanelDisabled.Active = chapter.ViewElement.State == ChapterState.Lock;
        m_PanelSelected.Active = chapter.ViewElement.Selected;
    }
}
