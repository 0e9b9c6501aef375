public partial class UI_GameResult_Dungeon : UIBase
{
    public void OnGotoField() { }
}

public partial class UI_GameResult_SpecialDungeon : UIBase;

public partial class UI_DailyDungeon_Result : UIBase
{
    public void SetResult(bool clear) { }

    public void SetClearMessage(string text) { }
}

public partial class UI_WaitNextWave : UIBase
{
    /// <summary>
    /// The wait is passed in milliseconds, so three seconds are 3000, not 3.
    /// </summary>
    public void StartCount(float milliseconds) { }
}
