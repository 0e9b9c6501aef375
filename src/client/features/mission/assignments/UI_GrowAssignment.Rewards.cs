/*
 * Sends the claims for goals and chapters and waits for the answers in routines. Each claim adds a
 * listener to m_waits, sends its request, and polls an Answer that the listener fills. Claiming a
 * chapter blocks input, claims its remaining goals one after the other, then the chapter, and goes
 * on through the closing talk to the next chapter. A refusal or a timeout ends this sequence
 * early, and Stop then drops the listeners and frees the input.
 */
using System.Collections;
using Engine;

public sealed partial class UI_GrowAssignment
{
    /// <summary>Claims rewards, and leads from a finished chapter to the next. Neither request has a lock, so it waits for the answers itself.</summary>
    [Record]
    public sealed class RewardController : Panels
    {
        private const float PollSeconds = 0.1f, TimeoutSeconds = 5;

        private readonly Subscriptions m_waits = new();

        public Image m_ImageBlock;

        public void BlockInput(bool block) => m_ImageBlock.ShowIf(block);

        /// <summary>
        /// Does not block input, unlike the claim of a chapter. Its listener stays in m_waits until
        /// Stop clears it.
        /// </summary>
        public void GetGoalReward(int achieveIndex)
        {
            LatePresses.TakeAsOne();
            m_Parent.StartRoutine(CoGetGoalReward(achieveIndex, new()));
        }

        public void GetChapterReward(int chapterIndex)
        {
            LatePresses.TakeAsOne();
            m_Parent.StartRoutine(CoGetChapterRewardFacade(chapterIndex));
        }

        /// <summary>The screen is hidden, which ends its routines.</summary>
        public void Stop()
        {
            m_waits.Clear();
            BlockInput(false);
        }

        protected override void Initialize() => BlockInput(false);

        private static IEnumerator CoAwait(Answer answer)
        {
            yield return null;
            // Ends at the first answer or after about 5 seconds, counted in steps of 0.1.
            // IsGranted is still null after a timeout, so callers compare with true.
            for (var elapsed = 0f; answer.IsGranted is null && elapsed <= TimeoutSeconds; elapsed += PollSeconds)
                yield return Wait.Seconds(PollSeconds);
        }

        /// <summary>A battle against players hides the talk; it goes on afterwards.</summary>
        private static IEnumerator CoPlayChapterEventSay(int index)
        {
            ShowTalk(index);
            // The wait also ends when the quest is paused, even if the talk is still shown.
            while (EventSayManager.instance.IsShowEventSay && !QuestManager.instance.IsPause)
                yield return Wait.Seconds(PollSeconds);
        }

        private static IEnumerator CoPlayChapterName(string name)
        {
            var banner = UIManager.instance.New<UI_ContentsOpen_Message>();
            banner.UpdateView(TextEnum.GROW_ASSIGNMENT_OPEN_TITLE.Text(), TextEnum.GROW_ASSIGNMENT_OPEN_DESC.Text(name), "Icon_GrowAssignment_InGame", true);
            banner.Play();
            yield return Wait.Seconds(UI_ContentsOpen_Message.ShownSeconds);
        }

        private IEnumerator CoGetGoalReward(int achieveIndex, Answer answer)
        {
            // Listens before sending, so that the answer cannot be missed. An answer for another
            // achievement leaves null and the wait goes on; the first one for this achievement
            // stays.
            m_waits.AddClaimListener((result, index) => answer.IsGranted ??= index == achieveIndex ? result == E_RESULT.SUCCESSED : null);
            AchieveManager.instance.SendAchieveComplete(achieveIndex);
            yield return CoAwait(answer);
            if (answer.IsGranted == true)
                m_Parent.m_GoalListPanel.PlayEffect(achieveIndex);
        }

        private IEnumerator CoGetChapterReward(Answer answer)
        {
            // Any chapter status counts as the grant, as it carries no result. A refusal therefore
            // shows only as a timeout.
            m_waits.Add(PacketFlow_GrowAssignment.RxChapterChanged, () => answer.IsGranted = true);
            PacketFlow_GrowAssignment.CS_GrowAssignmentChapterComplete();
            yield return CoAwait(answer);
            if (answer.IsGranted == true)
                m_Parent.m_ChapterInfoPanel.PlayRewardEffect();
        }

        private IEnumerator CoGetChapterRewardFacade(int chapterIndex)
        {
            BlockInput(true);
            try
            {
                // The position is taken before the claim and stays valid, as the list is not
                // rebuilt. The chapter must be in it: -1 would fail at the closing talk.
                yield return CoFinishChapter(Model.ChapterDataList.FindIndex(chapter => chapter.Index == chapterIndex));
            }
            finally
            {
                // Reached by each early exit of CoFinishChapter as well, so the input does not
                // stay blocked.
                Stop();
            }
        }

        private IEnumerator CoFinishChapter(int position)
        {
            Answer answer;
            // The filter is evaluated as the loop advances, so each goal is checked just before
            // its claim. The chapter is claimed only once all of these are granted.
            foreach (var goal in Model.GoalDataPairList.Where(static goal => goal.AchieveData.IsReadyComplete))
            {
                yield return CoGetGoalReward(goal.GoalData.RefAchieveIndex, answer = new());
                if (answer.IsGranted != true)
                    yield break;
            }
            yield return CoGetChapterReward(answer = new());
            if (answer.IsGranted != true)
                yield break;

            yield return Wait.Seconds(1);
            yield return CoPlayChapterEventSay(Model.ChapterDataList[position].EndSay);
            // After the last chapter there is no next one, and the sequence ends with the closing
            // talk.
            if (Model.ChapterDataList.ElementAtOrDefault(position + 1) is not { } next)
                yield break;

            m_Parent.m_ChapterListPanel.SelectChapter(position + 1);
            yield return null;
            yield return CoPlayChapterName(next.Name);
            yield return CoPlayChapterEventSay(next.StartSay);
        }

        /// <summary>
        /// An object, because an iterator cannot have ref or out parameters; the caller keeps it
        /// and reads it after the wait.
        /// </summary>
        private sealed class Answer
        {
            /// <summary>Null until the server has answered.</summary>
            public bool? IsGranted { get; set; }
        }
    }
}
