/// <summary>Sets that can be registered.</summary>
public partial class ItemSetIndicatorInformation() : IndicatorInformation(IndicatorTarget.ItemSet, E_CONTENT_TYPE.SET_EFFECT);
