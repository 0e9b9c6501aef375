/// <summary>Announces the rare items that others find.</summary>
public partial class UniqueNotificationManager : GameAppManager;
