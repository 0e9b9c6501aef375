/*
 * Performs the events of a tutorial script, one row at a time. CoTutorialEvent returns a routine
 * for the types that take time, and performs the others at once through Act, which hands what it
 * does not know to ActOnActor. Events that branch write the index of the following event into
 * NextEventIndex of their own row. Sounds and faders run on beside the script, so the last sound
 * key and the current fader are remembered in order to stop or remove them later.
 */
using System.Collections;
using Engine;
using EventTypes = TutorialEventData.TutorialEventTypes;
using WaitReasons = TutorialData.TutorialWaitReasons;

// The events of a script. Those that wait for something are in the part about waiting, those that move actors in the one about actors.
public sealed partial class TutorialManager
{
    /// <summary>
    /// All three are in seconds.
    /// </summary>
    private const float SoundFade = 0.5f, VoiceModeFade = 1, TitleHold = 3;

    /// <summary>In the order in which a script lists its ways.</summary>
    private static readonly E_CHARACTER_INDEX[] Classes =
    [
        E_CHARACTER_INDEX.WARRIOR, E_CHARACTER_INDEX.ARCHER, E_CHARACTER_INDEX.MAGE,
        E_CHARACTER_INDEX.GUARDIAN, E_CHARACTER_INDEX.TITAN, E_CHARACTER_INDEX.BLADER,
    ];

    /// <summary>
    /// Only the latest key is remembered, so StopLastSound does not reach a sound that was started
    /// before it.
    /// </summary>
    private string m_LastUsedSoundKey = "";

    /// <summary>Performs one event, and ends when it is over. What cannot be found is passed over.</summary>
    public IEnumerator CoTutorialEvent(TutorialEventData eventData, TutorialEventArgs arg)
    {
        // This method is no iterator itself: events handled by Act or AddItem take effect during
        // the call, not when the returned routine is first stepped.
        switch (eventData.Type)
        {
            case EventTypes.Say:
                return CoSay(eventData, arg);
            case EventTypes.ConfirmPopup:
                return CoConfirm(eventData, arg);
            case EventTypes.MoveScene:
                return CoMoveScene(arg);
            case EventTypes.InputMask:
                return CoInputMask(eventData, arg);
            case EventTypes.PlayCinema:
                return CoPlayCinema(eventData.Value.ToInt32(), arg);
            case EventTypes.StopEventSystem:
                // Scripts give milliseconds: 1500 waits for 1.5 seconds.
                return CoPause(eventData.Value.ToInt32() / 1000f);
            case EventTypes.ShowPopup_ContentsOpen:
                return CoShowContentsOpen(eventData, arg);
            case EventTypes.Wait_TriggerUIOpen:
                return CoWaitForOpening(eventData.Value, arg);
            case EventTypes.Wait_HasOpendUI:
                return CoWaitForClosing(eventData.ValueArray, arg);
            case EventTypes.ShowTutorialTitle:
                return CoShowTitle(eventData, arg);
            case EventTypes.AddItem:
                // A failed AddItem ends the tutorial; |= keeps a Cancel that was already set
                // before the call.
                arg.Cancel |= !AddItem(eventData, arg);
                break;
            default:
                Act(eventData);
                break;
        }
        // An empty routine ends at its first step, so the caller can treat all events alike.
        return Enumerable.Empty<object>().GetEnumerator();
    }

    private void Act(TutorialEventData row)
    {
        switch (row.Type)
        {
            // An object below Walls can be found while it is switched off, which TryFind alone
            // cannot do. Any second part but "1" switches off.
            case EventTypes.SceneObjectOnOff when TryFindAnywhere(row[0], out var item) || TryFindBelow("Walls", row[0], out item):
                item.Active = row[1] == "1";
                break;
            case EventTypes.OnClickButton when TryFind<Button>(row.Value, out var button):
                button.Click();
                break;
            case EventTypes.RunScript:
                // UILayerOff/object/user runs UILayerOff with the arguments object and user.
                RunScript(row[0], [.. row.ValueArray.Skip(1)]);
                break;
            case EventTypes.IsAutoEquiped:
                // Part 0 is the way for a player who wears the best items, part 1 the way for the
                // others.
                row.NextEventIndex = row[WearsTheBest() ? 0 : 1].ToInt32();
                break;
            case EventTypes.SwitchByCharacter:
                // The position in Classes is also the number of the part: an archer is at 1 and
                // takes row[1]. A class that is not in the list gives -1, and the next index
                // becomes 0.
                row.NextEventIndex = BranchOfClass() is >= 0 and var branch ? row[branch].ToInt32() : 0;
                break;
            case EventTypes.FadeInOut:
                // Started as a routine of its own, so the next event does not wait for the fade.
                StartRoutine(CoPlayFader(row[0].ToFloat(), row[1].ToFloat(), row[2].ToFloat(), row[3] == "1"));
                break;
            case EventTypes.ClearEffect:
                EffectManager.instance.ClearUsingList();
                break;
            case EventTypes.Sound_PlayByKey:
                PlaySound(row[0], row[1].ToFloat());
                break;
            // Must stand before the case without a condition, which takes the remaining rows and
            // ends the voice mode.
            case EventTypes.Sound_BGMVolumeDown when row.Value.ToBool():
                SoundManager.instance.StartMode(SoundManager.SnapshotType.VOX, VoiceModeFade, SoundManager.ApplyType.Change);
                break;
            case EventTypes.Sound_BGMVolumeDown:
                EndVoiceMode();
                break;
            default:
                ActOnActor(row);
                break;
        }
    }

    /// <summary>An awakened class has none.</summary>
    private static int BranchOfClass() => System.Array.IndexOf(Classes, (E_CHARACTER_INDEX)(CharacterManager.instance.GetSelectedCharacterObjectData()?.ID ?? 0));

    /// <summary>Whether no slot has a better item in the bag.</summary>
    private static bool WearsTheBest()
    {
        // Without a selected character there is nothing to put on, so the script takes the first
        // way.
        if (CharacterManager.instance.GetSelectedCharacterObjectData() is not { } character)
            return true;

        // The position of an item in this set is used as the number of its slot. Items are
        // compared by serial, so a second item of the same kind is not taken for the one worn. A
        // slot for which the set has no item passes.
        var best = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().GetBestItemDataSet();
        return best.Index().All(slot => slot.Item is not { } item
            || character.Equipments.GetEquippedItem((E_CHARACTER_EQUIP_SLOT)slot.Index) is not { } worn || worn.serial == item.serial);
    }

    private void PlaySound(string key, float delay)
    {
        m_LastUsedSoundKey = key;
        SoundManager.instance.PlayUISoundByKey(key, delay, oneShot: false, priority: LOAD_PRIORITY.SOUND);
    }

    private void StopLastSound()
    {
        if (m_LastUsedSoundKey.Length > 0)
            SoundManager.instance.StopUI(m_LastUsedSoundKey, SoundFade);
        // Cleared so that a second call does not stop a sound that something else has started with
        // the same key.
        m_LastUsedSoundKey = "";
    }

    private static IEnumerator CoPause(float seconds)
    {
        yield return Wait.Seconds(seconds);
    }

    private IEnumerator CoShowTitle(TutorialEventData row, TutorialEventArgs arg)
    {
        yield return CoWait(arg, WaitReasons.BoxOpenDirector, () => OpeningQueue.IsAtPlay && GameApp.instance.OpeningQueue.CanTalk());
        // The wait can also end because the tutorial is over, and then no title may appear.
        if (IsOver(arg))
            yield break;

        var title = UIManager.instance.GetOrNew<UI_TutorialTitle>();
        (title.Title, title.Description) = (row[0], row[1]);
        title.Open();
        yield return Wait.Seconds(TitleHold);
        // The title may have gone during the hold, so it is closed only if it is still there.
        if (title.Exists())
            title.Close();
        yield return new WaitForClosePopupTweenSeq(title);
    }

    /// <summary>Darkens the screen and brings it back; the script goes on meanwhile.</summary>
    /// <param name="destroy">Otherwise it stays as it is then until the next one, or until no tutorial runs.</param>
    private IEnumerator CoPlayFader(float toBlackTime, float blackTime, float toClearTime, bool destroy)
    {
        var template = GameResourceManager.instance.Load<SceneObject>(FaderTemplate);
        // Without a template the fade is left out and the earlier fader stays.
        if (!template.Exists())
            yield break;

        var fader = template.Copy(Owner).Get<ScreenFader>()!;
        // The new fader is created before the old one is removed. Both use the same key, so at
        // most one is kept.
        m_restores.Undo(FaderTemplate);
        m_restores.Keep(FaderTemplate, () => fader.Owner.Destroy());
        // A phase with time 0 is skipped: 1/0.5/0/1 darkens for 1 second, stays black for 0.5 and
        // is then removed.
        if (toBlackTime > 0)
        {
            fader.SetFadeToBlack(toBlackTime, 1, 0);
            yield return Wait.Seconds(toBlackTime);
        }
        // During each wait the next fader or the end of the tutorial may have destroyed this one.
        if (blackTime > 0 && fader.Exists())
        {
            fader.SetToBlack();
            yield return Wait.Seconds(blackTime);
        }
        if (toClearTime > 0 && fader.Exists())
        {
            fader.SetFadeToClear(toClearTime, 1);
            yield return Wait.Seconds(toClearTime);
        }
        // The check also protects a successor: if this fader has been replaced, the key belongs to
        // the new one, and Undo would destroy that.
        if (destroy && fader.Exists())
            m_restores.Undo(FaderTemplate);
    }
}
