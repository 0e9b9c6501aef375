using System.Numerics;
using Engine;

namespace Tests.Features.Tutorial;

/// <summary>Reads nothing: presses what the finger points at, and leaves the quests to automatic play.</summary>
internal sealed class FingerPlayer(Walk walk)
{
    /// <summary>The tutorials that have ended, in that order.</summary>
    public List<int> Learned { get; } = [];

    /// <summary>Uses these in place of a click, for the masks whose control has a key.</summary>
    public bool PrefersKeys { get; init; }

    private static UI_InputMask? Mask => Loaded.First<UI_InputMask>() is var mask && mask.Exists() && !mask.Owner.IsLeaving ? mask : null;

    /// <summary>Its reward is left to take.</summary>
    public void LearnUntil(int tutorial) => FollowUntil(() => Learned.Contains(tutorial));

    public void FollowUntil(Func<bool> condition)
    {
        XAction<int>.Func onEnded = Learned.Add;
        TutorialManager.instance.OnTutorialCompleted.Add(onEnded);
        var story = new StoryPlayer(walk);
        story.PlayUntil(() =>
        {
            var isDone = condition();
            if (!isDone)
                Follow();
            return isDone;
        });
        TutorialManager.instance.OnTutorialCompleted.Remove(onEnded);
    }

    public void TakeReward()
    {
        var reward = walk.Await<UI_Tutorial_Reward>(static screen => !screen.Owner.IsLeaving);
        walk.StepSeconds(0.5);
        walk.Press(reward.m_ButtonOk);
    }

    private void Follow()
    {
        if (Mask.Exists())
            PressInHole($"{TutorialManager.instance.Model.DoingIndices.Keys.First()}");
        else if (walk.Sees(nameof(UI_Tutorial_Reward)))
            TakeReward();
        else if (TutorialManager.instance.IsTalking)
            walk.Click(new Vector2(640, 100));
        else if (TutorialManager.instance.WaitReason == TutorialData.TutorialWaitReasons.TutorialEventHasOpenUI)
            LeavePage();
    }

    /// <summary>It is left to him how long he stays.</summary>
    private void LeavePage()
    {
        walk.StepSeconds(1);
        walk.Keep("Stays");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
    }

    private void PressInHole(string picture)
    {
        walk.Await(static () => !Mask.Exists() || Mask.m_ImageMaskCenter.Place.X > 0, "a control under the hole", seconds: 5);
        walk.StepSeconds(0.5);
        walk.Keep(picture);
        if (!Mask.Exists())
            return;

        var hole = Mask.m_ImageMaskCenter;
        Key? key = PrefersKeys ? new[] { Key.W, Key.Space, Key.Digit1, Key.Escape }.Where(key => Mask.LetsPass(key)).Select(static key => (Key?)key).FirstOrDefault() : null;
        if (key is { } known)
            walk.Hold(known, seconds: 0.5);
        else
            walk.Click(hole.ToScreen(hole.Rect.Center));
    }
}
