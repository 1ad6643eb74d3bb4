namespace Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

[Ui] public sealed class RequestUserInterfaceInitializeComponent : IComponent;
