/// <summary>What the authors of scripts are told of a row that cannot work as it stands.</summary>
public sealed partial class TutorialEventData
{
    private const string Table = SystemDefine.TableFileNames.TutorialEvent;

    private bool DropsEmptyParts => Type is TutorialEventTypes.Say or TutorialEventTypes.SceneObjectOnOff or TutorialEventTypes.InputMask
        or TutorialEventTypes.RunScript or TutorialEventTypes.Wait_HasOpendUI;

    /// <summary>
    /// Gives the number of parts a type must have, so that FindFaults can refuse a short row before
    /// anything reads past its end. SetPosition needs 7: a name, three numbers of position and
    /// three of angles. A type that is not listed needs 0, so its length is never a fault.
    /// </summary>
    private int LeastParts => Type switch
    {
        TutorialEventTypes.AddItem or TutorialEventTypes.Sound_PlayByKey => 1,
        TutorialEventTypes.Say or TutorialEventTypes.ConfirmPopup or TutorialEventTypes.SceneObjectOnOff or TutorialEventTypes.InputMask
            or TutorialEventTypes.IsAutoEquiped or TutorialEventTypes.SetAI or TutorialEventTypes.EnableAutoPlay
            or TutorialEventTypes.SetPlayerName or TutorialEventTypes.LookAtObject => 2,
        TutorialEventTypes.SetStatus or TutorialEventTypes.Trace => 3,
        TutorialEventTypes.ShowPopup_ContentsOpen or TutorialEventTypes.FadeInOut => 4,
        TutorialEventTypes.SwitchByCharacter => 6,
        TutorialEventTypes.SetPosition => 7,
        TutorialEventTypes.CreateMonster => 9,
        _ => 0,
    };

    /// <summary>
    /// Skip and Take give whatever is there, so an InputMask row with just its two required parts
    /// has no key to check.
    /// </summary>
    private IEnumerable<string> SoundKeys => Type switch
    {
        TutorialEventTypes.InputMask => ValueArray.Skip(2).Take(2),
        TutorialEventTypes.Sound_PlayByKey => ValueArray.Take(1),
        _ => [],
    };

    /// <summary>
    /// A row that is too short gets this one fault and its sounds are not looked at. Otherwise the
    /// keys are checked while the caller enumerates the result.
    /// </summary>
    public IEnumerable<string> FindFaults()
    {
        if (ValueArray.Length < LeastParts)
        {
            // The text counts separators, one fewer than parts: a SetPosition row with 5 parts is
            // said to have 4 and to need 6.
            return
            [
                $"기획자님! {Table} 테이블에 index 값 {Index}에 해당하는 데이터의 value에 \"/\"가 {ValueArray.Length - 1}개 있습니다. "
                + $"type이 {(int)Type} 인 데이터는 {LeastParts - 1}개 이상 존재해야 합니다.",
            ];
        }

        return SoundKeys.Where(static key => !SoundManager.IsExistedKey(key)).Select(key =>
            $"기획자님! {Table} 테이블에 index 값 {Index}에 해당하는 데이터의 value에 존재하는 {key} key는 "
            + $"{SoundManager.DefaultAudioContainerXML}.xml 에 존재하지 않습니다. 데이터 확인 부탁드립니다.");
    }
}
