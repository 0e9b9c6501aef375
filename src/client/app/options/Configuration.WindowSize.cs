// The player may change the size of the window at any time.
public sealed partial class Configuration
{
    private Resolution screen;

    protected override void EachFrame()
    {
        if (!IsInitialized || screen == Screen)
            return;

        screen = Screen;
        ClientConfigMobileModelTable.instance.LoadPool();
        FillQualityTables();
        ApplyScreenResolution(ScreenResolution);
    }
}
