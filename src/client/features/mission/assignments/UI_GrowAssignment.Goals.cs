/*
 * Lists the goals of the selected chapter and describes the selected goal, with a shortcut to a
 * proposed content and a button for the chapter's shop package. A click on a goal stores it in the
 * model, which picks a hint for it, and then the list and the description are redrawn. A click on
 * a goal's reward does the same first and then claims the reward or shows it. After a granted
 * claim the RewardController calls PlayEffect, which reaches the slot through a flag in the goal's
 * ViewElement.
 */
using Engine;
using ChapterState = GrowAssignmentChapterStateTypes;

// The goals of the selected chapter, and the hint for the selected goal.
public sealed partial class UI_GrowAssignment
{
    [Record]
    public sealed class GoalListPanels : Panels
    {
        public UI_ScrollViewTemplate m_ScrollView;

        public void UpdateView() => m_ScrollView.SetData(Model.GoalDataPairList);

        public void PlayEffect(int achieveIndex)
        {
            // The goal is not in the list when another chapter has been selected since the claim;
            // there is nothing to play then.
            if (Model.GoalDataPairList.Find(pair => pair.GoalData.RefAchieveIndex == achieveIndex) is not { GoalData.ViewElement: var view })
                return;

            // The flag holds only during this redraw. The slot that shows the goal clears it
            // itself; the last line clears it when no slot was drawn for the goal, so that the
            // effect does not play later on scrolling.
            view.NeedPlayEffect = true;
            m_ScrollView.UpdateRect(true);
            view.NeedPlayEffect = false;
        }

        protected override void Initialize()
        {
            m_ScrollView.SetOnClickSlot((position, _) => OnScrollViewSlotClick(position));
            m_ScrollView.SetOnClickSlotSub(OnScrollViewSlotSubClick);
        }

        private void OnScrollViewSlotClick(int position)
        {
            // Setting the index also picks the hint anew, so the description has to be redrawn
            // after it.
            Model.SelectedGoalIndex = Model.GoalDataPairList[position].GoalData.Index;
            m_ScrollView.UpdateRect(true);
            m_Parent.m_GoalInfoPanel.UpdateView();
        }

        private void OnScrollViewSlotSubClick(int position)
        {
            // Selects the goal first, so that the description fits the reward that is claimed or
            // shown.
            OnScrollViewSlotClick(position);
            var achieve = Model.GoalDataPairList[position].AchieveData;
            // A reward can be claimed only in the current chapter. A goal that is unfinished or
            // already claimed shows its reward in a popup instead.
            if (Chapter.ViewElement.IsCurrent && achieve.IsReadyComplete)
                m_Parent.m_RewardController.GetGoalReward(achieve.record.Index);
            else
                UI_RewardPopupUtility.ShowPopup(MissionViews.ItemOf(achieve.record.RewardInfo), CharacterManager.instance.SelectedCharacterIndex.Value, true, null);
        }
    }

    [Record]
    public sealed class GoalInfoPanels : Panels
    {
        public SceneObject m_PanelTexts, m_PanelLock, m_ImageRealm1, m_ImageRealm2;
        public Label m_TextTitle, m_TextDescription, m_TextShortCut;
        public Button m_ButtonShortCut, m_ButtonShopPackage;
        public Image m_ImageShopPackage;

        private AchieveData? Goal => Model.GetSelectedGoalDataPair()?.AchieveData;
        /// <summary>
        /// Null when no hint applies, and also when the hint that applies has no content to
        /// propose, which is index -1.
        /// </summary>
        private Model.GuideDataPair? Guide => Model.GetSelectedGuideDataPair() is { SelectedContentsIndex: >= 0 } guide ? guide : null;

        public void UpdateView()
        {
            (m_PanelLock.Active, m_PanelTexts.Active) = (State == ChapterState.Lock, State != ChapterState.Lock);
            (m_ImageRealm1.Active, m_ImageRealm2.Active) = (Chapter.Realm == E_REALM.TARSK, Chapter.Realm == E_REALM.HOLLIN);
            (m_TextTitle.Text, m_TextDescription.Text) = Describe();
            // Needs the state Current: in CurrentDone the goals need no more help, and the text
            // speaks of the chapter.
            m_ButtonShortCut.ShowIf(State == ChapterState.Current && Goal is { IsReached: false } && Guide is not null);
            m_TextShortCut.Text = TextEnum.GROW_ASSIGNMENT_BTN1.Text();
            m_ButtonShopPackage.ShowIf(OffersPackage);

            // Looked up only while the package is on offer. Without a display row the image is
            // hidden, but the button stays.
            var display = OffersPackage ? ShopDisplayDataTable.instance.GetData((uint)Chapter.ShopProduct) : null;
            m_ImageShopPackage.ShowIf(display is not null);
            if (display is not null)
                m_ImageShopPackage.Sprite = GameResourceManager.instance.GetSpriteFromPool(display.IconName);
        }

        protected override void Initialize()
        {
            m_ButtonShortCut.OnClick.Add(OnButtonShortCutClick);
            m_ButtonShopPackage.OnClick.Add(OnButtonShopPackageClick);
        }

        /// <summary>
        /// The order of the cases matters. The two finished chapter states come first, so they win
        /// over the goal, even a missing one. A reached goal has a description only while its
        /// reward waits, and an unreached one shows its hint or the error text. A locked chapter
        /// also passes through the goal cases, but its text panel is hidden.
        /// </summary>
        private (string Title, string Description) Describe() => (State, Goal) switch
        {
            (ChapterState.Completed, _) => (TextEnum.GROW_ASSIGNMENT_TITLE_GOAL_COMPLETE.Text(Chapter.Name), ""),
            (ChapterState.CurrentDone, _) => (TextEnum.GROW_ASSIGNMENT_TITLE_CHAPTER_COMPLETE.Text(Chapter.Name),
                (OffersPackage ? TextEnum.GROW_ASSIGNMENT_DESC_CHAPTER_COMPLETE1 : TextEnum.GROW_ASSIGNMENT_DESC_CHAPTER_COMPLETE2).Text()),
            (_, null) => ("", ""),
            (_, { IsReached: true } goal) => (TextEnum.GROW_ASSIGNMENT_TITLE_GOAL_COMPLETE.Text(goal.record.Title),
                goal.IsReadyComplete ? TextEnum.GrowthGoalReward.Text() : ""),
            (_, { } goal) => (TextEnum.GROW_ASSIGNMENT_TITLE_GOAL_PROGRESS.Text(goal.record.Title), Guide?.Text ?? TextEnum.GROW_ASSIGNMENT_GUIDE_ERROR.Text()),
        };

        private void OnButtonShortCutClick()
        {
            if (Guide is not { } guide)
                return;

            UserDataStorage.LinkToContentsInfo.Value.Call(guide.SelectedContentsIndex, null, -1, false);
            // Draws another content for the next press, from those that are still valid. When none
            // is left, the redraw hides the button.
            guide.UpdateSelectedContentsIndex();
            // Following the link may have closed this screen, so it is redrawn only if it still
            // exists.
            if (m_Parent.Exists())
                UpdateView();
        }

        private void OnButtonShopPackageClick()
        {
            var index = (uint)Chapter.ShopProduct;
            // The offer is checked again at the press; if it has ended or the product is unknown,
            // the view is only refreshed. Otherwise the price decides: real money opens the shop's
            // message box, another price above or below 0 opens the purchase popup, and a price of
            // 0 sends the purchase at once.
            if (!OffersPackage || ShopProductDataTable.instance.GetData(index) is not { } product)
                UpdateView();
            else if (product.PriceInfo.PriceType == E_PRICE_TYPE.MONEY)
                UIManager.instance.Open<UI_BMessageBox_Shop>().UpdateView(index);
            else if (product.Price != 0)
                UIManager.instance.Open<UI_Purchase_Popup>().UpdateView(index, 1, null);
            else
                PacketFlow_Shop.Send_CS_ShopBuyProduct(index, 1, UserDataStorage.AccountInfo.Value.SelectedCharacterNumber, 0);
        }
    }
}

public sealed class UI_GrowAssignmentGoalScrollviewSlot : ScrollViewSlot
{
    public Label m_TextTitle, m_TextGauge;
    public UI_Gauge m_Gauge;
    public UI_ItemSlotHolder m_ItemSlotHolder;
    public UIEffectLoader m_EffectLoaderLoop, m_EffectLoaderGet;
    public SceneObject m_PanelSelected, m_PanelCompleted, m_TextGaugeCompleted, m_ObjectCompleted;

    public override void UpdateView(object? data, bool isSelected)
    {
        var pair = (GoalAchieveDataPair)data!;
        var (achieve, view) = (pair.AchieveData, pair.GoalData.ViewElement);
        var chapter = GrowAssignmentDataTable.instance.ChapterDataDictionary[pair.GoalData.RefChapterIndex].ViewElement;
        var isCompleted = chapter.State == ChapterState.Completed || achieve.State == AchieveState.Completed;
        // With 7 of 10 counted, the gauge shows 10 of 10 when completed, 0 of 10 in a locked
        // chapter and 7 of 10 otherwise.
        var value = isCompleted ? achieve.GoalCount : chapter.State == ChapterState.Lock ? 0 : achieve.CurrentCount;
        m_TextTitle.Text = achieve.record.Description;
        m_Gauge.Initialize(value, achieve.GoalCount);
        m_TextGauge.Text = $"<color=#FFBF36>{value:#,##0}</color>/{achieve.GoalCount:#,##0}";
        m_TextGauge.ShowIf(!isCompleted);
        m_TextGaugeCompleted.Active = m_PanelCompleted.Active = m_ObjectCompleted.Active = isCompleted;
        m_PanelSelected.Active = view.Selected;
        m_ItemSlotHolder.UpdateView(MissionViews.ItemOf(achieve.record.RewardInfo));
        // Raises the sub click, which GoalListPanels handles as a claim or a popup.
        m_ItemSlotHolder.SetOnClick(_ => RaiseClickSub());
        // The same condition as for a claim by click, so the loop marks just the rewards that can
        // be taken.
        m_EffectLoaderLoop.PlayWhile(chapter.IsCurrent && achieve.IsReadyComplete);
        if (view.NeedPlayEffect)
            m_EffectLoaderGet.Play();
        // Cleared after use, so that the next redraw of this slot does not play the effect again.
        view.NeedPlayEffect = false;
    }
}
